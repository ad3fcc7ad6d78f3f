using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>The notice bar at the top. Lines cross it one after the other, the oldest first.</summary>
public class UINotice : Component
{
    /// <summary>From below the title bar of a window to above the caption of the highest dialog.</summary>
    private static readonly Vector3 _overDialogs = new(0, 50, 0);

    /// <summary>On the map of the country war the supplies stand at the usual place.</summary>
    private static readonly Vector3 _belowSupplies = new(-162, -40, 0);

    private static readonly Color _highlight = new(227 / 255f, 69 / 255f, 0);

    [Layout] public float Speed = 70;
    [Layout] public SceneObject m_kBar;
    [Layout] public UIDrawPanel m_kPanel;
    [Layout] public UILabel m_kContent;

    public readonly List<string> m_kContentList = [];
    public readonly List<int> m_kContentTypeList = [];

    /// <param name="nType">0 for a plain line, else it is highlighted.</param>
    public void AddTopNotice(string strContent, int nType)
    {
        m_kContentList.Add(strContent);
        m_kContentTypeList.Add(nType);
        Owner.SetActive(true);
    }

    public bool isTextOutOfRange() => m_kContent.Transform.Position.X < m_kPanel.CornersInWorld[0].X && !m_kContent.IsShown;

    public void setPosition(Vector3 pos) => m_kContent.Transform.LocalPosition = pos;

    // After all others: a bar that has just come would else stand in its old place for a frame.
    protected override void OnAfterFrame()
    {
        m_kBar.Transform.LocalPosition = UIManager.Instance().HasDialog() ? _overDialogs
            : Game.Instance()?.GetCurScene() == ELevel.LVL_CupCountry ? _belowSupplies : default;
        if (!isTextOutOfRange())
        {
            setPosition(new Vector3(m_kContent.Transform.LocalPosition.X - Speed * FrameTime.ReadingDelta, 0, 0));
        }
        else if (m_kContentList.Count == 0)
        {
            Owner.SetActive(false);
        }
        else
        {
            m_kContent.text = m_kContentList[0];
            (m_kContent.effectStyle, m_kContent.effectColor) = m_kContentTypeList[0] == 0
                ? (UILabel.Effect.None, m_kContent.effectColor)
                : (UILabel.Effect.Outline, _highlight);
            m_kContentList.RemoveAt(0);
            m_kContentTypeList.RemoveAt(0);
            setPosition(new Vector3(m_kPanel.ClipArea.Z / 2, 0, 0));
        }
    }
}
