using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The highest power that a player's army has had, and what comes with it.</summary>
internal static class Power
{
    private const int Highest = (int)EReservedData32Type.RDT32_Zhanli_Max;

    // The level of a captain.
    private const int FirstLevelOfNews = 10;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_ZHANLI_CHANGE, Announce);
        routes.Ranks(ERankType.ERT_Zhanli, static (turn, player) => OpenServer.PowerOf(turn.World, player));
    }

    public static int Of(Player player) => player.Look<ReservedDataAsset>().Int32Data?[Highest] ?? 0;

    /// <summary>The player's place among all, from 1.</summary>
    public static int Place(World world, Player player) =>
        1 + world.Players.All.Count(other => Reserved.Competes(other)
            && OpenServer.PowerOf(world, other) > OpenServer.PowerOf(world, player));

    /// <summary>The row of CSVZhanliLevel that the power has reached; 0 below the first.</summary>
    public static int Level(Player player) => CSVZhanliLevel.Instance().LevelOf(Of(player));

    /// <summary>The row of the player's level, or of the first level for a player below it.</summary>
    public static CSVZhanliLevel.Item? Rank(Player player) => CSVZhanliLevel.Instance().GetItem(Math.Max(1, Level(player)));

    public static ArmyPower Army(Player player, SCDataTroops plan) => new(new PlayerHoldings(player, plan));

    /// <summary>Records the power of the plan in use, without telling the game. The record only rises.</summary>
    public static void Record(Player player)
    {
        var army = Army(player, Troops.Of(player).InUse);
        Reserved.Of(player).Int32Data![Highest] = Math.Max(Of(player), army.Total());
    }

    private static void Announce(Turn turn)
    {
        var player = turn.Player;
        var (power, before) = (Of(player), Level(player));
        Record(player);
        Reserved.Send(turn);
        Activities.OpenTo(turn, power);
        if (Level(player) > before)
        {
            turn.Event(EGameEvent.GE_ZhanliLevelChange, Of(player), Level(player), before);
            if (Level(player) >= FirstLevelOfNews)
            {
                News.Tell(turn, EBroadcastType.EB_ZhanLi, Of(player));
            }
        }

        Troops.OpenPlans(turn);
        Limits.OpenDue(turn);
        Newcomers.Follow(turn);
    }
}
