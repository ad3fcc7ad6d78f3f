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

    [Fact]
    public void WhoHasBorrowedAllOfTheDayReadsOnceWhyTheChoiceIsGone()
    {
        using var host = TestHost.Start(options => options with { Bots = 6 });
        using var demo = GameClient.Enter(host, "demo");
        for (var loan = 0; loan < FriendRules.LoansADay; loan++)
        {
            demo.Send(ProtocolType.CS_STRANGER_SKILL);
            demo.Send(ProtocolType.CS_FRIEND_REQ_SKILL,
                demo.Wait<FriendReqList>(ProtocolType.SC_STRANGER_SKILL).kFriendReqList![0].iPlayerID);
            demo.CatchUp();
            host.As(demo, static turn => Assert.NotNull(Allies.Take(turn, EBattleType.EBT_PVE)));
        }

        demo.Send(ProtocolType.CS_STRANGER_SKILL);
        Assert.Equal("Ally_NoneToday", demo.Refusal());
        Assert.Empty(demo.Last<FriendReqList>(ProtocolType.SC_STRANGER_SKILL).kFriendReqList ?? []);
        demo.Send(ProtocolType.CS_STRANGER_SKILL);
        demo.CatchUp();
        Assert.Single(demo.Received, message => message.Id == ProtocolType.SC_GAME_EVENT
            && demo.Read<GameEvent>(message.Body).strparam is ["Ally_NoneToday"]);
    }

    [Fact]
    public void AFriendShowsAndLendsTheGeneralWhomHeHasChosen()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        var (chosen, skill, guid) = (102, 0, 0);
        host.As(early, turn =>
        {
            skill = CSVCard.Instance().GetItem(chosen)!.nFriendGhostSkill;
            guid = Cards.Add(turn, chosen, advanceLevel: 2).guid;
            Friends.Join(turn.Player, turn.World.Players.Find(demo.PlayerId)!);
        });
        early.Send(ProtocolType.CS_PLAYER_SET_SHOW_CARD, guid);
        early.Wait(ProtocolType.SC_PLAYER_SET_SHOW_CARD);

        demo.CatchUp();
        demo.Send(ProtocolType.CS_STRANGER_SKILL);
        var lender = demo.Wait<FriendReqList>(ProtocolType.SC_STRANGER_SKILL).kFriendReqList!.Single();
        Assert.Equal((early.PlayerId, chosen, skill), (lender.iPlayerID, lender.iCardID, lender.iSkill));

        demo.Send(ProtocolType.CS_FRIEND_REQ_SKILL, lender.iPlayerID);
        demo.CatchUp();
        host.As(demo, turn =>
        {
            var general = Allies.Take(turn, EBattleType.EBT_PVE)!.warriors!.Single();
            Assert.Equal((chosen, skill, 0), (general.csvid, general.nSkillID, general.nLevel));
        });
    }
}
