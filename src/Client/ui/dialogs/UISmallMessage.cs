using Engine;
using Widgets;

namespace Client;

/// <summary>A small message that floats up and is gone after a second.</summary>
public class UISmallMessage : Component
{
    private const int LongestFrames = 120;

    private static readonly Color _plain = new(1, 0.7607843f, 0.2509804f);
    private static readonly Color _strong = new(1, 0, 0.13333334f);

    [Layout] public UILabel m_kLabContent;
    [Layout] public SceneObject m_kPanel;
    [Layout] public TweenMove m_kTwnNormal;

    /// <summary>Frames so far: they end the message when the game's clock stands still.</summary>
    private float time;

    public void SetData(string strContent, float x, float y, int nType)
    {
        m_kLabContent.text = strContent;
        m_kPanel.Transform.LocalPosition = new(x, y, Transform.LocalPosition.Z);
        Owner.SetActive(true);
        (m_kLabContent.fontSize, m_kLabContent.color) = nType != 0 ? (24, _strong) : (20, _plain);
        m_kTwnNormal.Replay();
        Scenes.Destroy(Owner, 1);
    }

    protected override void OnEveryFrame()
    {
        if (++time > LongestFrames)
        {
            time = 0;
            Scenes.Destroy(Owner);
        }
    }
}
