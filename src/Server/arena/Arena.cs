using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The arena, with opponents of about the player's own power.</summary>
internal static class Arena
{
    private const int Opponents = 5;
    private const int FirstBattles = 5;

    public static void SendAll(Turn turn)
    {
        var arena = turn.Player.Part(() => new ArenaAsset { iBattleCount = FirstBattles, iArenaLevel = 1 });
        arena.ArenaTargets = [.. Near(turn).Select(Target)];
        turn.Send(ProtocolType.SC_ARENA_ASSET, arena);
    }

    private static IEnumerable<Player> Near(Turn turn)
    {
        var own = Reserved.Power(turn.Player);
        return turn.World.Players.All.Where(other => other != turn.Player && other.HasCharacter).OrderBy(other => Math.Abs(Reserved.Power(other) - own)).Take(Opponents);
    }

    private static ArenaTarget Target(Player player) => new()
    {
        iPlayerId = player.Id,
        strName = player.Face.playername,
        iAvater = player.Face.avatarmodel,
        iArenaLevel = 1,
        iZhanli = Reserved.Power(player),
        avatarInfo = player.Face.avatarInfo,
        iCsvCards = [.. Cards.Commanders(player).Select(card => card.cardID)],
    };
}
