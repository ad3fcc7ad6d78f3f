using Engine;
using Shared;
using Widgets;

namespace Client;

/// <summary>The contests with other players.</summary>
public class UIPlayCompetitive : UIPlayHub
{
    [Layout] public UICupCountryEnter m_kCountryWar;

    protected override FULLSCREENUI Own => FULLSCREENUI.UI_Play_Competitive;

    public static bool HasWays => Standing(Contests).Count > 0;

    private static PlayWay[] Contests =>
    [
        new(FULLSCREENUI.UI_Arena_Info, ELimitIndex.LI_Arena) { Calls = SYSArenaSystem.Instance().HasNotice },
        new(FULLSCREENUI.UI_SingleArena_Panel, ELimitIndex.LI_SingleArena),
        new(FULLSCREENUI.UI_TopArena_Info, ELimitIndex.LI_TopArena) { Calls = SYSTopArenaSystem.Instance().HasNotice },
        new(FULLSCREENUI.UI_Competitor, ELimitIndex.LI_Arena)
        {
            Name = ConstString.Lan("Cup_Name"),
            About = ConstString.Lan("Cup_About"),
            State = static () => ConstString.Lan($"Cup_Stage{SYSCompetitor.Instance().GetWorldCupStageForLua()}"),
            Enter = SYSCompetitor.Instance().Enter,
        },
        new(FULLSCREENUI.UI_Date, ELimitIndex.LI_Date),
        new(FULLSCREENUI.UI_Guild_War, ELimitIndex.LI_Guild)
        {
            Name = ConstString.Lan(UIComingWindow.TitleKey(FULLSCREENUI.UI_Guild_War)),
            About = ConstString.Lan("GuildWar_About"),
            State = static () => SYSGuildBattleSystem.StateText(SYSGuildBattleSystem.Instance().OwnState),
            Calls = SYSGuildBattleSystem.Instance().HasNotice,
        },
    ];

    protected override void OnFirstFrame()
    {
        base.OnFirstFrame();
        m_kCountryWar.Owner.SetActive(SYSCupCountrySystem.Instance().IsOffered);
        Show(Standing(Contests));
    }
}
