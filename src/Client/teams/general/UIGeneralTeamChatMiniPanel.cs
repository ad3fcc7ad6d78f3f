using System.Numerics;
using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the members of a team have said last. It lies over their formations and their battle for a while.</summary>
public class UIGeneralTeamChatMiniPanel : UIScriptBase
{
    [Layout] public SpringPosition m_kSpring;
    [Layout] public SceneObject m_kGrid;
    [Layout] public UIGeneralTeamChatItem m_kChatItem;

    public List<UIGeneralTeamChatItem> m_kMainChatContentList = [];

    /// <summary>Seconds after its beginning at which it goes.</summary>
    public int Max_Time = SYSBuzhen.MaxMiniChatPanelTime;
    public ulong m_nCurSecond;

    private static ulong Now => UT_TimeSystem.Instance().GetServerTime();

    public void SetTime(int nSecond) => Max_Time = nSecond;

    /// <summary>Newer lines stand above, and the list glides to the newest.</summary>
    public void RefreshTeamChatUI(int nType)
    {
        var said = SYSChat.Instance().GetMainChatMsg().FindAll(static message =>
            message.m_extraInfo.iChatType == (int)EChatMsgType.CMT_TeamFight);
        float top = 0;
        UIRows.Fill(m_kMainChatContentList, m_kChatItem, m_kGrid, said.Count, (row, i) =>
        {
            row.SetData(said[i]);
            top += i == 0 ? 0 : row.GetOffset().Y;
            row.Transform.LocalPosition = new Vector3(0, top, 0);
        });
        m_kSpring.target.Y = -top;
        m_kSpring.Enabled = true;
    }

    protected override void OnCreated() => m_nCurSecond = Now;

    protected override void OnFirstFrame()
    {
        this.Listen<int>(MessageName.MN_GetNewChatMsg, RefreshTeamChatUI);
        RefreshTeamChatUI((int)EChatMsgType.CMT_TeamFight);
    }

    protected override void OnEveryFrame()
    {
        if (Now >= m_nCurSecond + (ulong)Max_Time)
        {
            m_nCurSecond = Now;
            Scenes.Destroy(Owner);
        }
    }
}
