using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.campaign;

/// <summary>A player who goes from task to task, level to level and chapter to chapter, as the story leads him.</summary>
public sealed class WholeStoryTests : IDisposable
{
    private readonly Host _host = TestHost.Start(options => options with { Bots = 0 });
    private readonly List<CSVStory.Item> _story = TestTables.With(
        () => CSVStory.Instance().m_kItems.Values.Where(static step => step.id < 10000).OrderBy(static step => step.id).ToList());

    private GameClient _client;

    public WholeStoryTests()
    {
        _client = GameClient.Enter(_host, "early");
        _host.As(_client, turn =>
        {
            var levels = Campaign.Of(turn.Player);
            (levels.normalopen, levels.normalstars) = ([1], []);
            Story.Of(turn.Player).finishedtaskid = 0;

            // As strong as an army gets, which is enough for the last level.
            BotArmy.Arm(turn.World, turn.Player, int.MaxValue);
        });
    }

    public void Dispose()
    {
        _client.Dispose();
        _host.Dispose();
    }

    [Fact]
    public void LeadsThroughEveryLevelOfEveryChapter()
    {
        var won = 0;
        foreach (var step in _story)
        {
            if (step.nTrigerType != (int)StoryTrigger.Person)
            {
                // The next level to be won, or the one that has just been won.
                Assert.Contains(step.nLocation, new[] { won, won - 1 });
            }

            if (step.nTrigerType is (int)StoryTrigger.Victory or (int)StoryTrigger.OtherVictory && step.nLocation == won)
            {
                Win(won++);
                if (won % CampaignLevels.PerChapter == CampaignLevels.PerChapter / 2)
                {
                    ComeBackAfterARestart(won);
                }
                else if (won % CampaignLevels.PerChapter == 0)
                {
                    Reap(won / CampaignLevels.PerChapter);
                }
            }

            if (step.nSaveAnchor == 1)
            {
                _client.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = step.id });
                Assert.Equal(step.id, _client.Wait<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);
            }
        }

        Assert.Equal(12 * CampaignLevels.PerChapter, won);
    }

    [Fact]
    public void TheHellAndTheMastersAndEveryLadderAreClimbedToTheirEnds()
    {
        _host.As(_client, turn =>
        {
            Campaign.WinFirst(turn.Player, 12 * CampaignLevels.PerChapter, static _ => 1);
            Limits.OpenDue(turn);
        });
        foreach (var level in Levels(EGuanQiaType.GQ_Hell))
        {
            Win(level);
        }

        foreach (var level in Levels(EGuanQiaType.GQ_Master))
        {
            _host.As(_client, turn => MasterLevels.Of(turn.Player).nChance = 1);
            Win(level, EBattleType.EBT_MASTER_LEVEL);
        }

        for (var ladder = 0; ladder < ChallengeLadder.Count; ladder++)
        {
            _host.As(_client, turn => Challenges.Of(turn.Player).iChallengeCount = ChallengeLadder.Rungs);
            _client.Send(ProtocolType.CS_Challenge_Index, ladder);
            foreach (var level in TestTables.With(() => CSVChallenge.Instance().GetItem(ladder)!.Levels()))
            {
                Win(level, EBattleType.EBT_Challenge);
            }
        }

        _host.As(_client, turn =>
        {
            Assert.DoesNotContain(0, MasterLevels.Of(turn.Player).nLevelStars!);
            Assert.All(Challenges.Of(turn.Player).ChallengeMaxLevelRecords!,
                static ladder => Assert.Equal(ChallengeLadder.Rungs, ladder.iValue));
        });
    }

    private static List<int> Levels(EGuanQiaType kind) => TestTables.With(
        () => CSVLevel.Instance().m_kItems.Values.Where(level => level.nType == (int)kind)
            .Select(static level => level.id).ToList());

    private void ComeBackAfterARestart(int won)
    {
        var finished = _client.Last<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid;
        _client.Dispose();
        _host.Restart();
        _client = GameClient.Enter(_host, "early");

        // The level's own talk, which the stop has cut short, isn't asked for again.
        var told = _client.Last<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid;
        Assert.Equal(_story.Last(step => step.nLocation == won - 1 && step.nSaveAnchor == 1).id, told);
        Assert.InRange(finished, 0, told - 1);
        var levels = _client.Last<SCDataLevels>(ProtocolType.SC_DATALEVELS);
        Assert.Equal((won, 1, 0),
            (levels.normalstars!.Count(static stars => stars > 0), levels.normalopen![won], levels.normalopen[won + 1]));
    }

    /// <summary>Opens the chests of a chapter, and sweeps a level that was won with every star.</summary>
    private void Reap(int chapter)
    {
        foreach (var chest in TestTables.With(() =>
            Chests.All(ERewardBoxType.ERB_TUITU).Where(chest => chest.nRelatingValue == chapter).Take(2).ToList()))
        {
            _client.Send(ProtocolType.CS_TUITU_REWARD_REQUEST, chest.id);
            Assert.Contains(chest.nIndex, _client.Wait<SCTuituRewardAsset>(ProtocolType.SC_TUITU_REWARD_ASSET).status!);
        }

        // A day has no more of them.
        if (chapter > CampaignLevels.SweepsADay / CampaignLevels.RunsOfASweep)
        {
            return;
        }

        var mastered = 0;
        _host.As(_client, turn =>
        {
            Assets.Add(turn.Player, ERewardType.RT_Junling, 100);
            mastered = Campaign.Of(turn.Player).normalstars!.IndexOf(CampaignLevels.AllStars,
                (chapter - 1) * CampaignLevels.PerChapter);
        });
        _client.Send(ProtocolType.CS_REQ_REPEAT_BATTLE, mastered, 0);
        Assert.Equal(CampaignLevels.RunsOfASweep,
            _client.Wait<RepeatBattleResultList>(ProtocolType.SC_RLT_REPEAT_BATTLE).kResult!.Count);
    }

    private void Win(int level, EBattleType type = EBattleType.EBT_PVE)
    {
        _host.As(_client, turn => Assets.Add(turn.Player, ERewardType.RT_Junling, 10));
        _client.Send(ProtocolType.CS_BATTLE, new CSBattle { battleType = (int)type, battleValue = level });
        Assert.True(_client.Fight(_host).bWin, $"level {level} was lost");
        _client.Wait(ProtocolType.SC_MWEAPON_BATTLE_REWARD);
    }
}
