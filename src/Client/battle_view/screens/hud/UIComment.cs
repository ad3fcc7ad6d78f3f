using System.Numerics;
using Engine;
using Widgets;

namespace Client;

/// <summary>What others said about a battle drifts over it, a line a second.</summary>
public class UIComment : Component
{
    private const float m_fDefaultY = 215;
    private const float LaneHeight = 20;
    private const int Lanes = 5;

    [Layout] public SceneObject m_kParent;
    [Layout] public UICommentItem m_kItem;

    private ulong m_nCurSecond = UT_TimeSystem.Instance().GetServerTime();
    private List<string> strListContent = [];

    public void AddNewChatMsg(string strContent) => strListContent.Add(strContent);

    public void OnUpdateContent() => strListContent = SYSBattleSystem.Instance().GetComment();

    public void ShowItem()
    {
        if (strListContent is not [var line, ..])
        {
            return;
        }

        strListContent.RemoveAt(0);
        if (line.Length > 0)
        {
            UITree.Copy(m_kParent, m_kItem.Owner).Get<UICommentItem>()!.SetData(line,
                m_fDefaultY - (Chance.Range(0, Lanes) * LaneHeight));
        }
    }

    protected override void OnFirstFrame()
    {
        this.Listen<string>(MessageName.MN_GetNewDateMsg, AddNewChatMsg);
        OnUpdateContent();
    }

    protected override void OnEveryFrame()
    {
        m_kParent.SetActive(SYSBattleSystem.Instance().GetBattleCommentSwitch() == EBattleComment.EBC_Open);
        if (m_kParent.Active && UT_TimeSystem.Instance().GetServerTime() is var now && now > m_nCurSecond)
        {
            m_nCurSecond = now;
            ShowItem();
        }
    }
}

/// <summary>One drifting line.</summary>
public class UICommentItem : Component
{
    private const float Margin = 100;
    private const float FastestSeconds = 8;
    private const float SlowestSeconds = 15;

    [Layout] public UILabel m_kLabContent;
    [Layout] public UISprite m_kSprBg;

    public void SetData(string strContent, float fPosY)
    {
        Owner.SetActive(true);

        // Others wrote it: a bracket is no colour.
        m_kLabContent.ReadsMarkup = false;
        m_kLabContent.text = strContent;
        var (length, edge) = (m_kLabContent.TextSize.X, SYSInfoSystem.Instance().GetCommOffset(false, false));
        m_kSprBg.width = (int)(length + Margin);
        Transform.LocalPosition = new Vector3(edge, fPosY, 0);
        var drift = TweenMove.Begin(Owner, Chance.Range(FastestSeconds, SlowestSeconds),
            new Vector3(-edge - length - Margin, fPosY, 0));
        drift.finished.Add(() => Scenes.Destroy(Owner));
    }
}
