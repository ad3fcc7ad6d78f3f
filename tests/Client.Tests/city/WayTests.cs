using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.city;

/// <summary>
/// All rows of tables that lead to a window, followed from a town, out of a popup, out of the dispatch and out of a formation;
/// and what the boards of the town advise.
/// </summary>
public sealed class WayTests : MainScreenTest
{
    private const int LongestWayBack = 8;

    public static TheoryData<FULLSCREENUI[]> Starts => new(
        [],
        [FULLSCREENUI.UI_Play_Daily, FULLSCREENUI.UI_Activity_ZhengTao_Calendar],
        [FULLSCREENUI.UI_Dispatch, FULLSCREENUI.UI_HELP],
        [FULLSCREENUI.UI_Buzhen_New]);

    [Theory]
    [MemberData(nameof(Starts))]
    public void EveryWayLeadsToAWindowInFrontAndBackToTheTown(FULLSCREENUI[] start)
    {
        Play("demo");
        HaveSeenAllGuides();

        // A formation is a place of its own, to which one returns.
        var home = start is [FULLSCREENUI.UI_Buzhen_New] ? start[0] : FULLSCREENUI.UI_MAIN;
        if (home != FULLSCREENUI.UI_MAIN)
        {
            Game.m_bLoadingScene = true;
            SYSBuzhen.Instance().EnterBuzhenScene(EBattleType.EBT_PVE, 20, false, false, false, 0);
            Game.m_bLoadingScene = false;
        }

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

            GoBack(home);
            if (Manager.GetStackTopUIType() != home || !Manager.IsUIOpen(home, true))
            {
                faults.Add($"{name}: no way back from {Manager.GetStackTopUIType()}");
                Manager.ReturnTo(home);
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Boards whose buttons lead elsewhere: how each is opened, and what its buttons are called.</summary>
    public static TheoryData<string, string> Boards => new()
    {
        { "Tidings", "m_kBtnJoin" },
        { "Tasks", "Go" },
        { "Stronger", "Stronger_" },
        { "After a defeat", "m_kBtn" },
    };

    [Theory]
    [MemberData(nameof(Boards))]
    public void WhatABoardAdvisesLeadsToAWindowInFrontAndBackToTheTown(string board, string button)
    {
        Play("demo");
        HaveSeenAllGuides();
        var faults = new List<string>();
        for (int place = 0, count = 1; place < count; place++)
        {
            OpenBoard(board);
            var before = Scenes.All<BoxCollider>();
            var buttons = before.Select(static area => area.Owner).Where(area => area.GetAbove<UIMain>() is null
                && area.Name.StartsWith(button, StringComparison.Ordinal)).ToList();
            Assert.NotEmpty(buttons);
            (count, var name) = (buttons.Count, $"{board} {place + 1}, {buttons[place].Name}");
            var reach = new ReachWatch();
            reach.Look();
            UITouchCamera.Deliver(buttons[place], "OnClick");
            for (var looks = 0; looks < 3; looks++)
            {
                faults.AddRange(reach.Look().Select(fault => $"{name}: {fault}"));
                Settle();
            }

            if (!Scenes.All<BoxCollider>().Except(before).Any())
            {
                faults.Add($"{name} leads nowhere");
            }

            GoBack(FULLSCREENUI.UI_MAIN);
            if (Manager.GetStackTopUIType() != FULLSCREENUI.UI_MAIN || !Screen.Owner.Active)
            {
                faults.Add($"{name}: no way back from {Manager.GetStackTopUIType()}");
                Manager.ReturnTo(FULLSCREENUI.UI_MAIN);
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>As after a sweep, whose result stays open: the page lies over that, and what it opens lies over both.</summary>
    [Theory]
    [InlineData(FULLSCREENUI.UI_Dispatch, "UIResItem[0].m_kBtnAdd")]
    [InlineData(FULLSCREENUI.UI_SHOP, "m_kBtnDetail")]
    [InlineData(FULLSCREENUI.UI_TUITU, "m_kItemLevel(Clone)", "m_kBtnRepeat")]
    [InlineData(FULLSCREENUI.UI_RES_PRODUCE, "m_kBtnTask", "m_kBtnRefresh")]
    [InlineData(FULLSCREENUI.UI_ACTIVITY_BASE, "UI_Button1_Prefab(Clone)")]
    public void WhatOpensOutOfAPageThatLiesOverAPopupLiesOverBoth(FULLSCREENUI page, params string[] way)
    {
        Play("demo");
        HaveSeenAllGuides();
        var popup = new SceneObject("Popup");
        popup.Add<UIDrawPanel>().depth = 4;
        popup.Add<BoxCollider>();
        Manager.ShowUI(page, 0, 0);
        Settle();
        TapAndSettle(way[..^1]);
        var reach = new ReachWatch();
        reach.Look();
        Tap(way[^1]);
        List<string> faults = [];
        for (var looks = 0; looks < 4; looks++)
        {
            faults.AddRange(reach.Look());
            Settle();
        }

        Assert.Empty(faults);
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

    private static void OpenBoard(string board)
    {
        switch (board)
        {
            case "Tidings":
                Manager.ShowUI(FULLSCREENUI.UI_Play_Daily, 0, 0);
                Settle();
                Tap("m_kBtnAdvertisement");
                break;
            case "Tasks":
                Tap(nameof(UIMain.m_kActiveTask));
                Settle();
                Tap("Today");
                break;
            case "Stronger":
                Manager.ShowUI(FULLSCREENUI.UI_Strengthen_Point_Panel, false, 0, 0, null, null);
                break;
            default:
                Manager.ShowDefeatUI();
                break;
        }

        Settle();
    }

    private static void GoBack(FULLSCREENUI home)
    {
        for (var pressed = 0; pressed < LongestWayBack && Manager.GetStackTopUIType() != home; pressed++)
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
