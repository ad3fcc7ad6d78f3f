using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The best three of the last grand arena. Two of them stand in the capital, and can be challenged there.</summary>
internal sealed class GlobalHonours
{
    private const int Places = 3;

    /// <summary>Their ids, the champion first.</summary>
    public List<int> best = [];

    public static void Register(Routes routes)
    {
        GlobalArena.On(routes, EGlobalArenaOp.EGA_HONOR_BOARD, static (turn, _) => Send(turn));

        // A friendly fight: nobody wins anything.
        routes.Settles(EBattleType.EBT_TopTeam_Statue, static (_, _) => { });
    }

    public static void Crown(Turn turn, List<int> best)
    {
        turn.World.Shared.Part<GlobalHonours>().best = best;
        ServerClock.ToAll(turn, Send);
    }

    /// <summary>
    /// Fights a champion's troop. The request names him, the battle type of his arena,
    /// his region and the troop.
    /// </summary>
    public static void Challenge(Turn turn, GameEvent request)
    {
        var (champion, troop) =
            (Of(turn.World).Find(player => player.Id == request.Number(0)) ?? throw new Refusal(Refusal.Gone), request.Number(3));
        Refusal.Unless(request.Number(1) == (int)EBattleType.EBT_TopTeam && troop is > 0 and <= GlobalTroops.Count,
            Refusal.Malformed);
        var type = EBattleType.EBT_TopTeam_Statue;
        var battle = Fights.Set(turn, type, Armies.Of(turn.World, turn.Player, type),
            GlobalTroops.Army(turn.World, champion, troop));
        battle.runmode = (int)EDllRunMode.RM_MANUAL;
        Fights.Begin(turn, battle);
    }

    // A young world honours its strongest.
    private static List<Player> Of(World world)
    {
        var best = world.Shared.Look<GlobalHonours>().best.Select(world.Players.Find).OfType<Player>().ToList();
        return best.Count == Places ? best : Bots.Near(world, int.MaxValue, Places);
    }

    // With the power of each one's first troop.
    private static void Send(Turn turn)
    {
        var best = Of(turn.World);
        if (best.Count == Places)
        {
            GlobalArena.Send(turn, EGlobalArenaOp.EGA_HONOR_BOARD,
                best.ConvertAll(player => GlobalTroops.InShort(turn.World, player).FirstOrDefault()?.zhanli ?? 0),
                best.Select(player => GlobalArenaSeason.Bytes(GlobalArena.Describe(turn.World, player))));
        }
    }
}
