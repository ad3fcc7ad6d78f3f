using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>What the guild's members take part in together: the yellow battle and the cornucopia.</summary>
public class UIGuildActivity : UIScriptBase
{
    private const int YellowBattle = 5;

    [Layout] public SceneObject m_kBtnClose;

    /// <summary>In the order of <see cref="EGuildActivityType"/>, which begins at 1.</summary>
    [Layout] public SceneObject[] m_kActivityItem;

    [Layout] public SceneObject m_kBtnJoin;
    [Layout] public UILabel m_kLabJoinNum;
    [Layout] public SceneObject m_kPanelCornucopia;

    public int m_nSGuildActivityFlag = PlayerData.Changes(DataTypeIndex.DTI_GuildActivity);

    public void InitUI()
    {
        var activities = SYSActivitySystem.Instance();
        var battle = CSVActivity.Instance().m_kItems.Values.Where(static row => row.nType == YellowBattle)
            .Select(row => activities.GetAcivity(row.id)).FirstOrDefault(static activity => activity?.IsOpen() == true)
            as SYSActivityYellowBattle;
        if (GuildLook.Guild.GetGuildActivity() is { } record)
        {
            m_kLabJoinNum.text = GuildLook.Fact("UI_GuildJoinNum", record.jubaopen_member_count);
            m_kActivityItem[(int)EGuildActivityType.GUILD_ACTIVITY_HUANGJINRUQIN - 1].Get<UIGuildYellowBattleItem>()?.SetData(
                battle, (int)record.huangjin_member_count);
        }
    }

    public void OnClose(SceneObject? button) => UIManager.Instance().CloseUI(FULLSCREENUI.UI_Guild_Activity);

    public void JoinActivity(SceneObject? button) => m_kPanelCornucopia.SetActive(true);

    protected override void OnFirstFrame()
    {
        GuildLook.Guild.OnReqGuildActivity();
        UIEventListener.Get(m_kBtnClose).onClick += OnClose;
        UIEventListener.Get(m_kBtnJoin).onClick += JoinActivity;
    }

    protected override void OnEveryFrame()
    {
        if (PlayerData.Moved(ref m_nSGuildActivityFlag, DataTypeIndex.DTI_GuildActivity))
        {
            InitUI();
        }
    }

    /// <summary>The back key.</summary>
    protected void OnReturn()
    {
        if (!UIBackKey.TapFront())
        {
            OnClose(null);
        }
    }
}
