using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Friendly fights: nothing is paid, and nothing is won.</summary>
internal static class Duels
{
    public const string TooSoon = "UI_CanNot_ClickFast";

    private const int SecondsBetween = 5;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_CASUAL_FIGHT, Fight);
        routes.Settles(EBattleType.EBT_Casual_Fight, Settle);
    }

    /// <summary>
    /// Whether the player's last friendly fight is long enough ago. If so, he begins another one now: each leaves a record, which
    /// takes the place of somebody else's.
    /// </summary>
    public static bool Begins(Turn turn)
    {
        var last = turn.Player.Part<LastDuel>();
        var isRested = turn.Now - last.time is < 0 or >= SecondsBetween;
        last.time = isRested ? turn.Now : last.time;
        return isRested;
    }

    private static void Fight(Turn turn, GameEvent request)
    {
        Refusal.Unless(Begins(turn), TooSoon);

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

    private sealed class LastDuel
    {
        public long time;
    }
}
