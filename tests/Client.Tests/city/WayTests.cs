using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.city;

/// <summary>All rows of tables that lead to a window, followed from a town, out of a popup and out of the dispatch.</summary>
public sealed class WayTests : MainScreenTest
{
    private const int LongestWayBack = 8;

    public static TheoryData<FULLSCREENUI[]> Starts => new(
        [],
        [FULLSCREENUI.UI_Play_Daily, FULLSCREENUI.UI_Activity_ZhengTao_Calendar],
        [FULLSCREENUI.UI_Dispatch, FULLSCREENUI.UI_HELP]);

    [Theory]
    [MemberData(nameof(Starts))]
    public void EveryWayLeadsToAWindowInFrontAndBackToTheTown(FULLSCREENUI[] start)
    {
        Play("demo");
        var faults = new List<string>();
        foreach (var (name, target, go) in Ways())
        {
            foreach (var (level, window) in start.Index())
            {
                Manager.ShowUI(window, level == 0, 1, 0, null, null);
            }

            var reach = new ReachWatch();
            reach.Look();
            go();
            reach.Look();
            Settle();
            reach.Look();
            Settle();
            faults.AddRange(reach.Look().Select(fault => $"{name}: {fault}"));
            if (Manager.GetStackTopUIType() != target)
            {
                faults.Add($"{name} leads to {Manager.GetStackTopUIType()}");
            }

            GoBack();
            if (Manager.GetStackTopUIType() != FULLSCREENUI.UI_MAIN || !Screen.Owner.Active)
            {
                faults.Add($"{name}: no way back from {Manager.GetStackTopUIType()}");
                Manager.ReturnTo(FULLSCREENUI.UI_MAIN);
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void WhoFollowsAWayToTheGuildInItsYardComesToWhatHeWantedAndStillFindsOut()
    {
        Play("demo");
        SYSInfoSystem.Instance().SetLastScene(ELevel.LVL_Town);
        Game.m_eCurScene = ELevel.LVL_Guild_Day;
        Manager.ShowUI(FULLSCREENUI.UI_Guild_Scene, 0, 0);
        Manager.ShowUI(FULLSCREENUI.UI_Play_Daily, 0, 0);
        SYSGuild.Instance().m_eGuildUI = FULLSCREENUI.UI_Guild_Member;
        SYSGuild.Instance().EnterGuildScene(false);
        Assert.Equal((FULLSCREENUI.UI_Guild_Member, ELevel.LVL_Town),
            (Manager.GetStackTopUIType(), SYSInfoSystem.Instance().GetLastScene()));
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_Play_Daily));
    }

    private static void GoBack()
    {
        for (var pressed = 0; pressed < LongestWayBack && Manager.GetStackTopUIType() != FULLSCREENUI.UI_MAIN; pressed++)
        {
            GameLoop.Input.KeyDown(Key.Escape);
            GameLoop.Input.KeyUp(Key.Escape);
            Settle();
        }
    }

    private static IEnumerable<(string Name, FULLSCREENUI Target, Action Go)> Ways()
    {
        foreach (var row in CSVUiSwitch.Instance().m_kItems.Values)
        {
            yield return ($"CSVUiSwitch {row.id}", (FULLSCREENUI)row.nUiType, () => Manager.JumpToNewUI(row.id));
        }

        foreach (var row in CSVConversationLogic.Instance().m_kItems.Values)
        {
            int[] way = [.. row.nContent.Split('|').Select(int.Parse), 0];
            yield return ($"CSVConversationLogic {row.id}", (FULLSCREENUI)way[0],
                () => Manager.ShowUI((FULLSCREENUI)way[0], way[1], 0));
        }

        HashSet<int> seen = [];
        foreach (var thing in CSVResources.Instance().m_kItems.Values)
        {
            foreach (var source in SYSInfoSystem.Instance().GetResSourceList(thing.nType, thing.nSubType)
                .Where(source => source.bLimitSysOpened && source.uiType != FULLSCREENUI.UI_NONE
                    && source.nLimitSys != (int)ELimitIndex.LI_Guild && seen.Add(source.nSourceId)))
            {
                yield return ($"CSVCommonResSource {source.nSourceId}", source.uiType, () => Follow(thing, source.nSourceId));
            }
        }
    }

    /// <summary>By a tap on the source in the tip of the thing.</summary>
    private static void Follow(CSVResources.Item thing, int source)
    {
        Manager.ShowTip(false, false)!.Get<UITip>()!.SetItem(thing.nType, thing.nSubType);
        Tick(5);
        var place = SYSInfoSystem.Instance().GetResSourceList(thing.nType, thing.nSubType)
            .FindIndex(way => way.nSourceId == source);
        Tap($"UITipItemChild[{place}].m_kTextBg");
    }
}
