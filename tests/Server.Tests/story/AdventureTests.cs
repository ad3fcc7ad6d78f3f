using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.story;

public sealed class AdventureTests
{
    [Fact]
    public void AdventuresOfPowerAreMetInAnyOrderButOnce()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = host.EnterAsBeginner();
        var (low, high) = (Of(AdventureTrigger.Power)[0], Of(AdventureTrigger.Power)[1]);
        Assert.Empty(Ask(early, low));

        early.Command("army 1");
        early.CatchUp();
        Assert.Equal([high, low], Ask(early, high, low, high, low));
    }

    [Fact]
    public void AStoryThatRunsAheadOfTheLevelsPaysNothing()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = host.EnterAsBeginner();
        var miller = Of(AdventureTrigger.Story)[0];
        early.Command("story 100");
        Assert.Empty(Ask(early, miller));

        early.Command("level 4");
        Assert.Equal([miller], Ask(early, miller));
    }

    [Fact]
    public void OneAdventureADayComesWithTime()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = GameClient.Enter(host, "early");
        var timed = Of(AdventureTrigger.Time);
        Assert.Equal(timed[0],
            early.Last<SCAdventureArchive>(ProtocolType.SC_ADVENTURE_ARCHIVE).kSCOneTimeAdventure!.Single().nAdventureID);
        Assert.Empty(Ask(early, timed[0]));

        early.Command("time 0 30");
        Assert.Equal([timed[0]], Ask(early, timed[1], timed[0], timed[0], timed[1]));

        early.Command("time 24");
        Assert.Equal([timed[1]], Ask(early, timed[0], timed[1]));
    }

    private static List<int> Of(AdventureTrigger trigger) => TestTables.With(() =>
        CSVAdventure.Instance().m_kItems.Values.Where(row => row.nTriggerType == (int)trigger).Select(row => row.id).ToList());

    /// <summary>Those of the adventures that took place.</summary>
    private static List<int> Ask(GameClient client, params int[] adventures)
    {
        var before = client.Received.Count;
        Array.ForEach(adventures,
            id => client.Send(ProtocolType.CS_ADVENTURE_REQUEST, new CSAdventureRequest { nAdventureID = id }));
        client.CatchUp();
        return [.. client.Received.Skip(before).Where(frame => frame.Id == ProtocolType.SC_ADVENTURE_RESULT)
            .Select(frame => client.Read<SCAdventureResult>(frame.Body).nAdventureID)];
    }
}
