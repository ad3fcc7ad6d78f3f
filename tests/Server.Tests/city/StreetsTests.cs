using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.city;

public sealed class StreetsTests
{
    [Fact]
    public void TwoPlayersSeeEachOtherComeWalkAndGo()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        demo.Send(ProtocolType.CS_MOVE, new CSMove { mapid = 2 });
        demo.CatchUp();
        using var early = GameClient.Enter(host, "early");

        Assert.Equal("Demo",
            Assert.Single(early.Wait<SCViewPlayerAddList>(ProtocolType.SC_PLAYERVIEW_ADD).changedlist!).playername);
        Assert.Equal("Early",
            Assert.Single(demo.Wait<SCViewPlayerAddList>(ProtocolType.SC_PLAYERVIEW_ADD).changedlist!).playername);
        demo.Wait(ProtocolType.SC_POSITON_DIFFDATA);

        early.Send(ProtocolType.CS_MOVE, new CSMove { destposx = 3, destposz = float.NaN, mapid = 2 });
        early.Send(ProtocolType.CS_MOVE, new CSMove { destposx = 3, destposz = -4, mapid = 2 });
        var step = demo.Wait<SCViewPositionDiffData>(ProtocolType.SC_POSITON_DIFFDATA);
        Assert.Equal((early.PlayerId, 3, -4), (step.playerid, step.destposx, step.destposz));

        // A player who looks at another sees both of his armies.
        early.Send(ProtocolType.CS_REQ_REMOTEPLAYER_DETAILEDINFO, demo.PlayerId);
        var seen = early.Wait<SCRemotePlayerDetailedInfo>(ProtocolType.SC_REMOTEPLAYER_DETAILEDINFO);
        Assert.Equal((5, 5), (seen.kTroopInfo!.Count, seen.kMercenaryTroopInfo!.Count));

        early.Send(ProtocolType.CS_MOVE, new CSMove { mapid = 3 });
        Assert.Equal([early.PlayerId], demo.Wait<SCViewPlayerRemoveList>(ProtocolType.SC_PLAYERVIEW_REMOVE).playerid!);
        demo.Send(ProtocolType.CS_MOVE, new CSMove { mapid = 3 });
        early.Wait(ProtocolType.SC_PLAYERVIEW_ADD);
        demo.Dispose();
        early.Wait(ProtocolType.SC_PLAYERVIEW_REMOVE);
    }

    [Fact]
    public void WhoeverFightsTheBossWalksInItsCampAndWakesUpInTown()
    {
        const int Camp = 17;
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        demo.Send(ProtocolType.CS_MOVE, new CSMove { mapid = Camp, destposx = 3, destposz = -4 });
        demo.CatchUp();
        using var early = GameClient.Enter(host, "early");
        early.Send(ProtocolType.CS_MOVE, new CSMove { mapid = Camp });
        demo.Wait(ProtocolType.SC_PLAYERVIEW_ADD);
        early.Send(ProtocolType.CS_MOVE, new CSMove { mapid = Camp, destposx = 5 });
        Assert.Equal(5, demo.Wait<SCViewPositionDiffData>(ProtocolType.SC_POSITON_DIFFDATA) is { destposx: not 0 } step
            ? step.destposx
            : demo.Wait<SCViewPositionDiffData>(ProtocolType.SC_POSITON_DIFFDATA).destposx);

        using var again = GameClient.Enter(host, "demo");
        Assert.Equal(Streets.Capital, again.Last<SCPositionAsset>(ProtocolType.SC_POSITION_ASSET_INFO).iMapID);
    }

    [Fact]
    public void AClientInAnotherProcessSeesThisOneWalkAndIsSeen()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var follower = Follower.Start(host.GamePort);
        demo.Wait(ProtocolType.SC_POSITON_DIFFDATA);

        demo.Send(ProtocolType.CS_MOVE, new CSMove { mapid = Streets.Capital, destposx = 7, destposz = -9 });

        var step = demo.Wait<SCViewPositionDiffData>(ProtocolType.SC_POSITON_DIFFDATA);
        Assert.Equal((8, -9), (step.destposx, step.destposz));
        Assert.Equal([step.playerid], demo.Wait<SCViewPlayerRemoveList>(ProtocolType.SC_PLAYERVIEW_REMOVE).playerid!);
    }

    [Fact]
    public void BotsDifferKeepToTheirMapAndGreetWhoComes()
    {
        var clock = new TurnedClock();
        using var host = TestHost.Start(options => options with { Clock = clock });
        using var demo = GameClient.Enter(host, "demo");
        var seen = demo.Wait<SCViewPlayerAddList>(ProtocolType.SC_PLAYERVIEW_ADD).changedlist!;
        Assert.All(seen,
            bot => Assert.True(bot.playername!.Split(' ') is [not "", not ""] && bot.coreWarriorCardId > 0 && bot.zhanLevel > 0));
        Assert.Equal(6, seen.DistinctBy(bot => bot.avatarid).Count());
        Assert.InRange(seen.DistinctBy(bot => bot.zhanLevel).Count(), 5, seen.Count);
        demo.CatchUp();
        demo.Received.Clear();

        clock.Now += TimeSpan.FromSeconds(21);
        var greeting = demo.Wait<ChatMsg>(ProtocolType.CHAT_MSG);
        demo.CatchUp();

        Assert.Contains("Demo", greeting.strContent, StringComparison.Ordinal);
        Assert.Contains(seen, bot => bot.playerid == greeting.iSrcID);
        var walked = demo.Received.Where(message => message.Id == ProtocolType.SC_POSITON_DIFFDATA)
            .Select(message => demo.Read<SCViewPositionDiffData>(message.Body).playerid);
        Assert.Equal(seen.Select(bot => bot.playerid).Order(), walked.Distinct().Order());
    }
}
