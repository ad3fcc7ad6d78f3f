using Engine;
using Widgets;

namespace Desktop;

/// <summary>Taps what a player would tap on his way into the city, for runs that nobody watches.</summary>
internal sealed class Guest : Component
{
    private const float Pause = 0.4f;

    // Gone through again and again, passing over what isn't there.
    private static readonly string[] _road = [
        "UILocalAccounts.m_kBtnClose", "UIAnn.m_kBtnClose", "btnClickAgree", "btnOK", "btnClose", "m_kSDKBtnKKLogin",
        "m_kLineLogin", "m_kBtnLogin", "m_kBtnChar", "m_kBtnRandomName", "m_kBtnNameInputOK",
    ];

    private float _next;
    private int _place;

    public static SceneObject Send()
    {
        var guest = new SceneObject("Guest");
        Scenes.Keep(guest);
        guest.Add<Guest>();
        return guest;
    }

    protected override void OnEveryFrame()
    {
        if (FrameTime.RealNow < _next)
        {
            return;
        }

        _next = FrameTime.RealNow + Pause;
        for (int tried = 0; tried < _road.Length; tried++)
        {
            if (UIFinger.Tap(_road[_place++ % _road.Length]) is null)
            {
                return;
            }
        }
    }
}
