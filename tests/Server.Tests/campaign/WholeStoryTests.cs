using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.campaign;

/// <summary>A player who goes from task to task, level to level and chapter to chapter, as the story leads him.</summary>
public sealed class WholeStoryTests : IDisposable
{
    private readonly Host _host = TestHost.Start(options => options with { Bots = 0, Limits = options.Limits with { FrameBurst = 10_000 } });
    private readonly List<CSVStory.Item> _story = TestTables.With(
        () => CSVStory.Instance().m_kItems.Values.Where(static step => step.id < 10000).OrderBy(static step => step.id).ToList());

    private GameClient _client;

    public WholeStoryTests()
    {
        _client = GameClient.Enter(_host, "early");
        _client.Command("army 7");
        _host.As(_client, turn =>
        {
            var levels = Campaign.Of(turn.Player);
            (levels.normalopen, levels.normalstars) = ([1], []);
            Story.Of(turn.Player).finishedtaskid = 0;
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
            }

            if (step.nSaveAnchor == 1)
            {
                _client.Send(ProtocolType.CS_TASK_FINISHED, new CSTaskFinished { storyid = step.id });
                Assert.Equal(step.id, _client.Wait<SCDataMyTasks>(ProtocolType.SC_DATA_MYTASKS).finishedtaskid);
            }
        }

        Assert.Equal(12 * CampaignLevels.PerChapter, won);
    }

    private void Win(int level)
    {
        _host.As(_client, turn => Assets.Add(turn.Player, ERewardType.RT_Junling, 10));
        _client.Send(ProtocolType.CS_BATTLE, new CSBattle { battleType = (int)EBattleType.EBT_PVE, battleValue = level });
        Assert.True(_client.Fight(_host).bWin, $"level {level} was lost");
        _client.Wait(EGameEvent.GE_Level);
    }
}
