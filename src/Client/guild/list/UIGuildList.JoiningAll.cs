using Engine;
using Widgets;

namespace Client;

/// <summary>The guilds that take anybody, and applying to all of them at once.</summary>
public partial class UIGuildList
{
    private const int TakesAnybody = 1;

    [Layout] public SceneObject m_kBtnShowAllJoin;
    [Layout] public SceneObject m_kPanelAutoJoin;
    [Layout] public UT_UIScrollView m_kAutoJoinScroll;
    [Layout] public UIGuildListItem m_kAllJionItem;
    [Layout] public UILabel m_kLabAllJionLoad;
    [Layout] public SceneObject m_kBtnAllJoin;
    [Layout] public SceneObject m_kBtnCloseAutoJoin;

    private void ListenToJoiningAll()
    {
        GuildLook.Listen(m_kBtnShowAllJoin, () =>
        {
            m_kPanelAutoJoin.SetActive(true);
            ShowOpenGuilds();
        });
        GuildLook.Listen(m_kBtnAllJoin, ApplyToAll);
        GuildLook.Listen(m_kBtnCloseAutoJoin, () => m_kPanelAutoJoin.SetActive(false));
    }

    private void ShowOpenGuilds()
    {
        var guilds = Guilds;
        m_kLabAllJionLoad.text = ConstString.Lan("UI_TopArena32");
        m_kLabAllJionLoad.Owner.SetActive(guilds.Count == 0);
        m_kAutoJoinScroll.Owner.SetActive(guilds.Count > 0);
        m_kAutoJoinScroll.SetCloneItemData(m_kAllJionItem.Owner,
            guilds.FindAll(static guild => guild.recuit_type == TakesAnybody));
        m_kAutoJoinScroll.ResetItemsData(true);
    }

    private void ApplyToAll()
    {
        var guilds = Guilds;
        if (guilds.Count == 0)
        {
            return;
        }

        // A request empties the list from which these come.
        guilds.FindAll(static guild => guild.recuit_type == TakesAnybody)
            .ForEach(static guild => GuildLook.Guild.ReqApplyGuildMsg(guild.id));
        SYSInfoSystem.ToastKey("UI_Guild_All_Send_Join");
        m_kPanelAutoJoin.SetActive(false);
    }
}
