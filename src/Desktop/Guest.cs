using Engine;
using Widgets;

namespace Desktop;

/// <summary>Taps what a player would tap on his way into the city, for runs that nobody watches.</summary>
internal sealed class Guest : Component
{
    private const float Pause = 0.4f;

    // The later in the road, the earlier here.
    private static readonly string[] _road = ["m_kBtnNameInputOK", "m_kBtnChar", "m_kBtnLogin", "btnClose"];

    private float _next;

    protected override void OnEveryFrame()
    {
        if (FrameTime.RealNow < _next)
        {
            return;
        }

        _next = FrameTime.RealNow + Pause;
        foreach (var name in _road)
        {
            if (UIFinger.Tap(name) is null)
            {
                return;
            }
        }
    }
}
