using Engine;
using Widgets;

namespace Client;

/// <summary>The yellow battle among the guild's activities.</summary>
public class UIGuildYellowBattleItem : Component
{
    [Layout] public UIPicture m_kTexTitle;
    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public UILabel m_kJoinCount;

    public int nActivityId;

    /// <param name="activity">Null while it isn't open.</param>
    public void SetData(SYSActivityYellowBattle? activity, int count)
    {
        m_kJoinCount.text = GuildLook.Fact("UI_GuildJoinNum", count);
        m_kBtnJoin.SetActive(activity is not null);
        nActivityId = activity?.m_iAcivityID ?? nActivityId;
    }

    public void OnJoin(SceneObject? button)
    {
        SYSActivitySystem.Instance().JoinActivity(nActivityId);
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Activity_YellowBattle, 0, 0);
    }

    protected override void OnFirstFrame()
    {
        RenderUtility.LoadUITextureColored(m_kTexTitle, "UI/_Word/YellowFlag_Tex", true);
        UIEventListener.Get(m_kBtnJoin).onClick += OnJoin;
    }
}
