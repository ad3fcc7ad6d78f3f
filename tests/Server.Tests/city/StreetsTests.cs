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
        using var early = GameClient.Enter(host, "early");

        Assert.Equal("Demo", Assert.Single(early.Wait<SCViewPlayerAddList>(ProtocolType.SC_PLAYERVIEW_ADD).changedlist!).playername);
        Assert.Equal("Early", Assert.Single(demo.Wait<SCViewPlayerAddList>(ProtocolType.SC_PLAYERVIEW_ADD).changedlist!).playername);
        demo.Wait(ProtocolType.SC_POSITON_DIFFDATA);

        early.Send(ProtocolType.CS_MOVE, new CSMove { destposx = 3, destposz = float.NaN, mapid = 2 });
        early.Send(ProtocolType.CS_MOVE, new CSMove { destposx = 3, destposz = -4, mapid = 2 });
        var step = demo.Wait<SCViewPositionDiffData>(ProtocolType.SC_POSITON_DIFFDATA);
        Assert.Equal((early.PlayerId, 3, -4), (step.playerid, step.destposx, step.destposz));

        early.Send(ProtocolType.CS_MOVE, new CSMove { mapid = 3 });
        Assert.Equal([early.PlayerId], demo.Wait<SCViewPlayerRemoveList>(ProtocolType.SC_PLAYERVIEW_REMOVE).playerid!);
        demo.Send(ProtocolType.CS_MOVE, new CSMove { mapid = 3 });
        early.Wait(ProtocolType.SC_PLAYERVIEW_ADD);
        demo.Dispose();
        early.Wait(ProtocolType.SC_PLAYERVIEW_REMOVE);
    }

    [Fact]
    public void BotsStroll()
    {
        using var host = TestHost.Start();
        using var demo = GameClient.Enter(host, "demo");

        var seen = demo.Wait<SCViewPlayerAddList>(ProtocolType.SC_PLAYERVIEW_ADD).changedlist!;

        Assert.All(seen, bot => Assert.True(bot.playername!.Length > 1 && bot.coreWarriorCardId > 0 && bot.zhanLevel > 0));
    }
}
