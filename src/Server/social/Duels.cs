using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Friendly fights: nothing is paid, and nothing is won.</summary>
internal static class Duels
{
    // What the other one reads of it.

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CASUAL_FIGHT, Fight);
        routes.Settles(EBattleType.EBT_Casual_Fight, Settle);
    }

    private static void Fight(Turn turn, GameEvent request)
    {
        // A statue's champion is named by four numbers.
        if (request.intparam is { Count: 4 })
        {
            GlobalHonours.Challenge(turn, request);
            return;
        }

        Refusal.Unless(request.intparam is { Count: 2 }, Refusal.Malformed);
        var other = turn.World.Players.Find(request.Number(0));
        Refusal.Unless(other is { HasCharacter: true } && other != turn.Player, Refusal.NoSuchPlayer);
        Refusal.Unless(Friends.AreFriends(turn.Player, other) || Reserved.TakesChallenges(other), "ChallengeDenied");
        var battle = Fights.Set(
            turn, EBattleType.EBT_Casual_Fight, Armies.Of(turn.World, turn.Player, EBattleType.EBT_Casual_Fight),
            Armies.Of(turn.World, other, EBattleType.EBT_Casual_Fight));
        battle.runmode = (int)(request.Number(1) != 0 ? EDllRunMode.RM_AUTO : EDllRunMode.RM_MANUAL);
        Fights.Begin(turn, battle, other.Id);
    }

    /// <summary>The player has seen it; the other one is told.</summary>
    private static void Settle(Turn turn, Fight fight)
    {
        if (fight.Info.iparam is [var id, ..] && turn.World.Players.Find(id) is { } other)
        {
            turn.For(other).Event(EGameEvent.GE_CASUALFIGHTRESULT, [(int)(fight.Won ? EFriendlyFight.Lost : EFriendlyFight.Won)],
                [turn.Player.Face.playername!]);
        }
    }
}
