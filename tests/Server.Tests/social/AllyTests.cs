using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.social;

public sealed class AllyTests
{
    [Fact]
    public void OnlyAnOfferedStrangerLendsAndOnlyForOneBattleOfALevel()
    {
        using var host = TestHost.Start(options => options with { Bots = 6 });
        using var demo = GameClient.Enter(host, "demo");
        var lender = demo.Last<FriendReqList>(ProtocolType.SC_STRANGER_SKILL).kFriendReqList![0].iPlayerID;
        demo.Send(ProtocolType.CS_FRIEND_REQ_SKILL, demo.PlayerId);
        Assert.Equal(Refusal.Gone, demo.Refusal());

        demo.Send(ProtocolType.CS_FRIEND_REQ_SKILL, lender);
        demo.CatchUp();
        List<BattleTroop?> sides = [];
        EBattleType[] battles = [EBattleType.EBT_Arena_PVP, EBattleType.EBT_PVE, EBattleType.EBT_PVE];
        host.As(demo, turn => sides.AddRange(battles.Select(type => Allies.Take(turn, type))));
        Assert.Equal([0, lender, 0], sides.Select(side => (int)(side?.pid ?? 0)));
        Assert.Equal(0, sides[1]!.warriors!.Single().nLevel);
    }
}
