using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.campaign;

public sealed class CampaignTests
{
    [Fact]
    public void AChestOpensOnceWhenItsChapterHasTheStars()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");

        demo.Send(ProtocolType.CS_TUITU_REWARD_REQUEST, 2);
        Assert.Equal(3, demo.Wait<SCNormalRewardInfo>(ProtocolType.SC_NORMAL_REWARD_INFO).goods!.Count);
        Assert.Contains(1, demo.Wait<SCTuituRewardAsset>(ProtocolType.SC_TUITU_REWARD_ASSET).status!);
        demo.Wait(EGameEvent.GE_TuituReward);

        foreach (var refused in new[] { 1, 3, 999 })
        {
            demo.Send(ProtocolType.CS_TUITU_REWARD_REQUEST, refused);
            demo.Wait(EGameEvent.GE_PopMessageBox);
        }
    }

    [Fact]
    public void AnAdventureIsMetOnceAndOnlyWhenItIsDue()
    {
        var tables = new Dictionary<string, string>
        {
            ["CSVAdventure.csv"] =
                "id,nTriggerType,nTriggerValue,nSize,nSizeID,strTitle,strText\n1,2,100,3,1,a,a\n2,2,999999,3,1,b,b",
            ["CSVAdventureSmall.csv"] = "id,strMsgText,strSprite,strSenderName,nRewardType,nRewardValue\n1,a,a,a,2,70",
        };
        using var host = TestHost.Start(options => options with
        {
            Bots = 0,
            Tables = file => tables.TryGetValue(file, out var rows)
                ? System.Text.Encoding.UTF8.GetBytes($"\n\n\n{rows}\n")
                : ServerTables.Read(file),
        });
        using var early = host.EnterAsBeginner();
        var souls = early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul;

        foreach (var adventure in new[] { 2, 1, 1 })
        {
            early.Send(ProtocolType.CS_ADVENTURE_REQUEST, new CSAdventureRequest { nAdventureID = adventure });
        }

        early.CatchUp();
        Assert.Equal(1, early.Last<SCAdventureResult>(ProtocolType.SC_ADVENTURE_RESULT).nAdventureID);
        Assert.Equal(souls + 70, early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul);
    }

    /// <summary>
    /// From the sixth chapter on armies grow slowly: a player who doesn't attack above his power would be stuck for days at a
    /// level that shows much more of it than all before.
    /// </summary>
    [Fact]
    public void NoLevelIsAWall()
    {
        const int Sixth = 5 * CampaignLevels.PerChapter;
        const double Steepest = 1.04;
        var powers = TestTables.With(static () => CSVLevel.Instance().m_kItems.Values
            .Where(static level => level.nType == (int)EGuanQiaType.GQ_Normal).Select(static level => level.WholePower()).ToList());
        Assert.All(Enumerable.Range(Sixth, powers.Count - Sixth),
            level => Assert.InRange(powers[level], 1, Steepest * powers.Take(level).Max()));
    }

    [Fact]
    public void TheStorySkipsNoSavePoint()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = host.EnterAsBeginner();

        var finished = early.Last<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid;
        var points = TestTables.With(() =>
            CSVStory.Instance().m_kItems.Values.Where(row => row is { nType: 1, nSaveAnchor: 1 } && row.id > finished)
                .Select(row => row.id).ToList());

        early.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = points[1] });
        early.Wait(EGameEvent.GE_PopMessageBox);
        Assert.Equal(finished, early.Wait<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);
        foreach (var (won, point) in new[] { (2, points[0]), (2, points[0]), (3, points[1]) })
        {
            host.As(early, turn => Campaign.WinFirst(turn.Player, won, static _ => 1));
            early.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = point });
            Assert.Equal(point, early.Wait<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);
        }
    }

    [Fact]
    public void TheStoryWaitsForTheVictoriesAndAnAccountThatRanAheadComesBackToThem()
    {
        const int Won = 2, Ahead = 60;
        using var host = TestHost.Start(options => options with { Bots = 0 });
        var (last, next) = TestTables.With(() => (Closing(Won - 1), Closing(Won)));
        using (var early = host.EnterAsBeginner())
        {
            host.As(early, turn => Story.Of(turn.Player).finishedtaskid = next - 3);
            early.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = next });
            early.Wait(EGameEvent.GE_PopMessageBox);
            host.As(early, turn => Story.Of(turn.Player).finishedtaskid = Ahead);
        }

        using var again = GameClient.Enter(host, TestHost.Beginner);
        Assert.InRange(again.Last<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid, last, next - 1);

        static int Closing(int level) => CSVStory.Instance().m_kItems.Values
            .First(row => row is { nSaveAnchor: 1, nTrigerType: (int)StoryTrigger.Victory } && row.nLocation == level).id;
    }

    [Fact]
    public void ALineBesideTheStoryGoesItsOwnWay()
    {
        const int Line = 2, Fairs = 12;
        const int Invited = 10003, LanternWon = 10006;
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using (var early = host.EnterAsBeginner())
        {
            Assert.Equal((Line, 0), Told(early.Last<SCDataMyTasks>(ProtocolType.SC_DATA_HOLIDAY_TASKS)));
            early.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = LanternWon });
            early.Wait(EGameEvent.GE_PopMessageBox);
            foreach (var _ in new[] { "first", "repeated" })
            {
                early.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = Invited });
                Assert.Equal((Line, Invited), Told(early.Wait<SCDataMyTasks>(ProtocolType.SC_DATA_HOLIDAY_TASKS)));
            }
        }

        using (var again = GameClient.Enter(host, TestHost.Beginner))
        {
            Assert.Equal((Line, Invited), Told(again.Last<SCDataMyTasks>(ProtocolType.SC_DATA_HOLIDAY_TASKS)));
            Assert.True(again.Last<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid < Invited);
            host.As(again, turn => Campaign.WinFirst(turn.Player, Fairs, _ => 1, EGuanQiaType.CQ_Holiday));
        }

        // The talk after a battle that was won but not heard to its end doesn't hold the line up.
        using var winner = GameClient.Enter(host, TestHost.Beginner);
        Assert.Equal((Line, LanternWon), Told(winner.Last<SCDataMyTasks>(ProtocolType.SC_DATA_HOLIDAY_TASKS)));

        static (int Line, int Finished) Told(SCDataMyTasks told) => (told.taskType, told.finishedtaskid);
    }

    [Fact]
    public void ABattleTakenUpAgainHasItsClosingTalkBeforeIt()
    {
        const int Level = 2;
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using (var early = host.EnterAsBeginner())
        {
            host.As(early, static turn => Story.Of(turn.Player).finishedtaskid = 16);
            early.Send(ProtocolType.CS_BATTLE, new CSBattle { battleType = (int)EBattleType.EBT_PVE, battleValue = Level });
            early.Wait(ProtocolType.SC_PRO_BATTLE_INFO);
        }

        using var again = GameClient.Enter(host, TestHost.Beginner);
        var closing = TestTables.With(() => CSVStory.Instance().m_kItems.Values.First(row =>
            row.nLocation == Level && row.nTrigerType == (int)StoryTrigger.Victory));
        Assert.Equal(closing.id - 1, again.Last<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);
        host.As(again, turn => Campaign.WinFirst(turn.Player, Level + 1, static _ => 1));
        again.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = closing.id });
        Assert.Equal(closing.id, again.Wait<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);
    }

    [Fact]
    public void TheFirstGeneralIsNotChosenTwice()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using (var early = host.EnterAsBeginner())
        {
            host.As(early, turn => (Campaign.Of(turn.Player).normalopen, Story.Of(turn.Player).finishedtaskid) = ([1], 0));
        }

        using var again = GameClient.Enter(host, TestHost.Beginner);
        var choice = TestTables.With(() => CSVStory.Instance().m_kItems.Values.First(row =>
            row is { nRewardType: (int)ERewardType.RT_OpenUI, nRewardValue: 7 }));
        Assert.Equal(choice.id, again.Last<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);
    }
}
