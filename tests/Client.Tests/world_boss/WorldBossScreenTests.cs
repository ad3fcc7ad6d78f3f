/*
 * Plays the world boss map the way a player would: Open starts a demo game, puts it in a phase
 * with a command, shows the panel and lets it settle. The tests then tap, drag, send further
 * commands or push packets, and compare the widgets on screen with SYSGlobalBossSystem and the
 * city table. Marker, Text, Lines and Music find things in the live scene by name or state, so
 * renaming a scene object breaks them. The system is a singleton that outlives the window, which
 * is why several steps close and reopen the panel to see what was kept.
 */
using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.world_boss;

public sealed class WorldBossScreenTests : MainScreenTest
{
    private const int Bots = 40;

    /// <summary>
    /// Looked up anew at each use, so after the panel was closed and shown again the tests read the
    /// present window and not the old one.
    /// </summary>
    private static UIGlobalBoss Map => Window<UIGlobalBoss>(FULLSCREENUI.UI_GlobalBoss_Panel);

    private static SYSGlobalBossSystem Boss => SYSGlobalBossSystem.Instance();

    [Fact]
    public void TheMapShowsEachCityAsItIs()
    {
        // Each sound gets a clip named after its path, since Music tells tracks apart by clip
        // name; null is returned for the other kinds. It has to be in place before Open starts the
        // game.
        CheckoutContent.Extend(static (path, kind) =>
            kind == typeof(SoundClip) ? new SoundClip(default, 10) { Name = path } : null);
        Open("phase boss boss");
        Assert.Equal((true, false, false), Look(17));
        Assert.Equal((false, true, false), Look(3));
        Assert.Equal(("Emberfall", true), (Marker(3).m_kCityName.text, Marker(3).m_kCityName.Owner.ActiveInScene));
        Assert.False(Marker(1).m_kCityName.Owner.ActiveInScene);
        // City 1, whose name is hidden, is drawn at 0.7, and the named city 3 at 0.9.
        Assert.Equal((0.7f, 0.9f), (Marker(1).Transform.LocalScale.X, Marker(3).Transform.LocalScale.X));
        Assert.Equal(16, Map.m_kMapParent.GetAllBelow<UIGlobalBossCityLineItem>().Count(static road => road.Owner.Active));
        // Taken before the clock moves, because the bar must be seen to fall by more than 0.2 from
        // here, not just to be below full.
        var whole = Marker(17).m_kCityBlood.Filled;
        Command("time 0 10");
        Assert.True(Within(8, () => Marker(17).m_kCityBlood.Filled < whole - 0.2f));

        // Holding the boss city opens the die panel without a tap, and turns city 17 from under
        // attack to held.
        Command("phase boss held");
        Assert.True(Within(8, static () => Map.m_kBossDiePanel.Active));
        Assert.Equal((false, true, false), Look(17));
        Tap("m_kCloseBossDiePanel");
        Assert.False(Map.m_kBossDiePanel.Active);

        // Remembered while the map is still open. The closed phase must shut the window by itself,
        // with no CloseUI here, and leave another track looping.
        var war = Music();
        Command("phase boss closed");
        Assert.True(Within(8, static () => !Manager.IsUIOpen(FULLSCREENUI.UI_GlobalBoss_Panel, false)));
        Assert.NotEqual(war, Music());

        // The next one's end is shown as well.
        Command("phase boss boss");
        // The closed phase has shut the map, so this end comes while no window is there to see it;
        // ShowUI must still bring up the die panel.
        Command("phase boss held");
        Manager.ShowUI(FULLSCREENUI.UI_GlobalBoss_Panel, 0, 0);
        Assert.True(Within(8, static () => Map.m_kBossDiePanel.Active));

        // A battle at the boss has outlasted the hour: what burns now is shown, and nothing of the last hour.
        Command("phase boss closed");
        // Set by hand to act as a battle left over at the boss. The map would otherwise have a
        // reason to open at 17, but in the cities phase it must open at city 1.
        Boss.m_kAttackCityId = 17;
        Command("phase boss cities");
        Manager.ShowUI(FULLSCREENUI.UI_GlobalBoss_Panel, 0, 0);
        Settle();
        Assert.Equal((Map.GetCityCenter(1), false), (Map.GetMoveCenter().LocalPosition, Map.m_kReportBar.Active));
        Assert.Empty(Boss.GetReportInfo());
        // Cleared so that the later reopenings don't start from the made-up battle.
        Boss.m_kAttackCityId = 0;

        // The minute between two hours can be missed, and what fell while nobody looked is reported all the same.
        Command("phase boss boss");
        Assert.True(Within(8, static () => Boss.GetReportInfo().Count > 0));
        // Closed, moved on and reopened: the old reports are gone at minute 40, and the next boss
        // phase gives exactly four, so none is lost or doubled.
        Reopen("time 0 40");
        Assert.Equal((0, false), (Boss.GetReportInfo().Count, Map.m_kReportBar.Active));
        Reopen("phase boss boss");
        Assert.Equal(4, Boss.GetReportInfo().Count);

        // The command runs and settles between closing and showing, so the new window can only
        // learn of the change from what the system holds.
        void Reopen(string command)
        {
            Manager.CloseUI(FULLSCREENUI.UI_GlobalBoss_Panel);
            Command(command);
            Settle();
            Manager.ShowUI(FULLSCREENUI.UI_GlobalBoss_Panel, 0, 0);
            Settle();
        }

        // Under attack, held, locked.
        static (bool, bool, bool) Look(int city) =>
            (Marker(city).m_kCityBlood.Owner.Active, Marker(city).m_kWinCity.Active, Marker(city).m_kCityNormalBlood.Greyed);
    }

    [Fact]
    public void ACityTellsOfItsDefenderAndLeadsIntoTheBattle()
    {
        Open("phase boss boss");
        Tap("City3");
        Assert.True(Within(5, static () => Map.m_kCityInfo.Owner.Active));
        // A captured city has nothing left to fight: its defence reads 0 and the challenge button
        // is hidden, while the defender is still named.
        Assert.Equal(("[3ad534]Emberfall (captured)", "Defender: Geng Feng", false),
            (Map.m_kCityInfo.m_kCityNameAndState.text, Map.m_kCityInfo.m_kWarriorName.text,
                Map.m_kCityInfo.m_kChallengeBt.Active));
        Assert.Equal(("Defence:\n0/12000k", "City"), (Map.m_kCityInfo.m_kCityBlood.text, Map.m_kCityInfo.m_kTitle.text));
        Map.m_kCityInfo.Owner.SetActive(false);

        // The awards don't count it.
        Map.m_kCityInfo.ShowInfo(CSVGlobalBossCity.Instance().GetItem(2)!);
        // ShowInfo is called with a table row instead of a tap; the title follows the row, so city
        // 2 reads Outpost where city 3 read City.
        Assert.Equal("Outpost", Map.m_kCityInfo.m_kTitle.text);
        Map.m_kCityInfo.Owner.SetActive(false);

        Tap("City17");
        Assert.True(Within(5, static () => Map.m_kBossCityInfo.Owner.Active));
        var panel = Map.m_kBossCityInfo;
        Assert.Equal(("[c02a2a]The Weighhouse (attackable)", "X1", "My damage: 0", true),
            (panel.m_kCityNameAndState.text, panel.m_kCost.text, panel.m_kMykillNum.text, panel.m_kChallengeBt.Active));
        var altars = panel.Owner.GetBelow<UIGlobalBossCityBuffInfo>()!;
        Assert.All(altars.m_kBuffDelete, static mark => Assert.False(mark.Active));
        // True opens the tip for the altar at index 1, false hides it again. No altar is marked as
        // deleted, hence the text that it still beats.
        altars.OnClickBuffBt(altars.m_kBuffBts[1], true);
        Assert.Equal(("Tide Drum", "It still beats."), (altars.m_kTipTitle.text, altars.m_kBuffOwn.text));
        altars.OnClickBuffBt(altars.m_kBuffBts[1], false);
        Assert.False(altars.m_kBuffTip.Active);

        Tap("m_kChallengeBt");
        // The tap must hand the same city to both the formation and the boss system.
        Assert.Equal((EBattleType.EBT_GLOBALBOSS_PVE, 17, 17),
            (SYSBuzhen.Instance().GetBuzhenBattleType(), SYSBuzhen.Instance().GetGlobalBossCityId(), Boss.m_kAttackCityId));
    }

    [Fact]
    public void AwardsRankingReportsAndTalkAreOneTapAway()
    {
        Open("phase boss boss");
        // The numbers are orders, bought, fights and time. Three fights are enough for the awards
        // of held cities to be claimable; with two they are not.
        Receive(ProtocolType.SC_GLOBALBOSS_SYSPPOWER, new GameEvent { uintparam = [10, 0, 3, 0] });
        Tap("m_kRewardBt");
        Settle();
        // Claimable awards sort first, so the four captured cities head the list.
        Assert.Equal(["Capture Emberfall", "Capture Ninepiers", "Capture Ninevale", "Capture Whitebasin"],
            Lines("awards", "title").Take(4));
        Assert.Equal("Cities captured: 4", Text("held"));
        Tap("Conquest");
        Assert.Equal(["Capture 2 cities", "Capture 4 cities", "Capture 6 cities"], Lines("awards", "title").Take(3));
        Map.m_kAwardScript.Owner.SetActive(false);

        Tap("m_kRankBt");
        Assert.True(Within(5, static () => Map.m_kRankScript.Owner.Active));
        Settle();
        // Rows are sorted by their own rank, so the order in which the scene hands them out
        // doesn't matter.
        Assert.Equal(Boss.GetRankInfo().Take(3).Select(static row => row.labels[1]),
            Map.m_kRankScript.Owner.GetAllBelow<UIRankingItemFiller>()
                .Where(static row => row.Owner.ActiveInScene).OrderBy(static row => row.m_nRank).Take(3)
                .Select(static row => row.m_kLabelFilter.m_kLabels[1].text));
        Map.m_kRankScript.Owner.SetActive(false);

        Tap("m_kReportBt");
        Assert.Equal(Boss.GetReportInfo(), Lines("lines", "text"));
        Map.m_kInfoScript.Owner.SetActive(false);

        // Emptied first, so that the quiet text shows and the next message is the one found.
        SYSChat.Instance().ClearChatByChannel(EChatMsgType.CMT_GlobalBoss, 0);
        Assert.StartsWith("Quiet so far.", Map.m_kChatInfoLab[0].text, StringComparison.Ordinal);
        SYSChat.Instance().SendMsg((int)EChatMsgType.CMT_GlobalBoss, "", 0, "Altars first!", 0, null, "", null, 0, null);
        Assert.True(Within(5, static () => Map.m_kChatInfoLab[0].text.EndsWith(": Altars first!", StringComparison.Ordinal)));
    }

    [Fact]
    public void AfterALostConnectionTheReportsAreWholeAgainAndEachIsThereOnce()
    {
        Open("phase boss boss");
        var reports = Boss.GetReportInfo();
        Assert.Equal(4, reports.Count);
        Manager.CloseUI(FULLSCREENUI.UI_GlobalBoss_Panel);

        // One that came live is in the history too.
        Boss.OnPlayerEnter();
        // Kind 1 for city 3, a fall that is already among the four; counted twice it would make
        // five.
        Receive(ProtocolType.SSC_GLOBALBOSS_SYSFEED, new GameEvent { uintparam = [1, 3, 0, 0] });
        Manager.ShowUI(FULLSCREENUI.UI_GlobalBoss_Panel, 0, 0);
        Settle();
        Assert.Equal(reports, Boss.GetReportInfo());
    }

    [Fact]
    public void TheMapIsDraggedWithinItsEdgesAndGlidesOn()
    {
        Open("phase boss boss");
        // Both axes are clamped: 900 comes back as 456 and -800 as -488.
        Assert.Equal(new Vector3(456, -488, 0), Map.CheckBounds(new Vector3(900, -800, 0)));

        // It opens at the boss, and stays there for a city that doesn't exist.
        Map.GotoMap(99);
        Assert.Equal(Map.GetCityCenter(CSVGlobalBossCity.Instance().Boss!.id), Map.GetMoveCenter().LocalPosition);
        Map.GotoMap(3);
        Assert.Equal(new Vector3(350, -170, 0), Map.GetMoveCenter().LocalPosition);

        Map.OnDragMapStart(Map.m_kMapDrag);
        Tick(1, 0.1f);
        // Added to (350, -170) the drag makes (250, -130). The limits below lie beyond that, so
        // they only hold if the map glides on after release.
        Map.OnDragMap(Map.m_kMapDrag, new Vector2(-100, 40));
        Map.OnDragMapEnd(Map.m_kMapDrag);
        Tick(5, 0.02f);
        var gliding = Map.GetMoveCenter().LocalPosition;
        Assert.True(gliding is { X: < 240, Y: > -130 });
        // A press stops the glide, so five more ticks leave the position as it was.
        Map.OnPressMap(Map.m_kMapDrag, true);
        Tick(5, 0.02f);
        Assert.Equal(gliding, Map.GetMoveCenter().LocalPosition);
    }

    private static UIGlobalBossCityItem Marker(int city) => Scenes.Find($"City{city}")!.Get<UIGlobalBossCityItem>()!;

    /// <summary>
    /// Single throws unless exactly one looping source is playing, so each call also checks that
    /// two tracks don't overlap.
    /// </summary>
    private static string Music() =>
        Scenes.All<SoundSource>().Single(static source => source is { IsPlaying: true, Loop: true }).Clip!.Name;

    private static string Text(string name) => Scenes.Find(name)!.Get<UILabel>()!.text;

    /// <summary>
    /// Sorted by height in the scene, highest first, so the result reads as the player sees it,
    /// whatever the order of the objects. Hidden labels are left out.
    /// </summary>
    private static IEnumerable<string> Lines(string list, string text) => Scenes.Find(list)!.GetAllBelow<UILabel>()
        .Where(label => label.Owner.Name == text && label.Owner.ActiveInScene)
        .OrderByDescending(static label => label.Transform.Position.Y).Select(static label => label.text);

    /// <summary>
    /// The command goes before ShowUI, so the panel opens into the phase instead of watching it
    /// change.
    /// </summary>
    private void Open(string command)
    {
        Play("demo", Bots);
        Command(command);
        Manager.ShowUI(FULLSCREENUI.UI_GlobalBoss_Panel, 0, 0);
        Settle();
    }
}
