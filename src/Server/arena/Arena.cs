using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The arena, with opponents of about the player's own power.</summary>
internal static class Arena
{
    private const int Opponents = 5;
    private const int FirstBattles = 5;
    private const int SeasonDays = 14;

    public static void Register(Routes routes) => routes.AtLogin(LoginStep.Company, SendAll);

    public static int Level(Player player) => Math.Max(1, player.Look<ArenaAsset>().iArenaLevel);

    public static void SendAll(Turn turn)
    {
        var arena = turn.Player.Part(() => new ArenaAsset { iBattleCount = FirstBattles, iArenaLevel = 1, iBattleCountLastRefreshTime = (ulong)turn.Now });
        var day = ServerClock.Day(turn.World);
        arena.iCurSeasonID = 1 + (day / SeasonDays);
        arena.uiSeasonEndTime = (ulong)(ServerClock.Midnight(turn.World) + ((long)(SeasonDays - (day % SeasonDays)) * ServerClock.SecondsADay));
        arena.ArenaTargets = [.. Bots.Near(turn.World, Power.Of(turn.Player), Opponents).Select(Target)];
        turn.Send(ProtocolType.SC_ARENA_ASSET, arena);
    }

    private static ArenaTarget Target(Player player) => new()
    {
        iPlayerId = player.Id,
        strName = player.Face.playername,
        iAvater = player.Face.avatarmodel,
        iArenaLevel = Level(player),
        iZhanli = Power.Of(player),
        avatarInfo = player.Face.avatarInfo,
        iCsvCards = [.. Cards.Commanders(player).Select(card => card.cardID)],
    };
}
