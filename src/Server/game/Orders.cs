using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Military orders come back with time, up to what the player's rank allows; gifts may pass that.</summary>
internal static class Orders
{
    public static void Register(Routes routes)
    {
        routes.AtStart(turn => turn.World.Repeat(() => TimeSpan.FromSeconds(5), HandOut));
        routes.AtLogin(LoginStep.InCity, SendTime);
        routes.KeepsTimes<LastOrder>(static (last, times) => times.Past(ref last.time));
    }

    public static int Most(Player player) => Power.Rank(player)?.nOrderLimit ?? 0;

    /// <summary>Adds the orders that have come due, without telling the game; false when there are none.</summary>
    public static bool Refill(Turn turn)
    {
        var due = (turn.Now - turn.Player.Look<LastOrder>().time) / OrderRules.SecondsEach;
        if (due <= 0)
        {
            return false;
        }

        var last = turn.Player.Part<LastOrder>();
        var assets = Assets.Of(turn.Player);
        if (last.time != 0)
        {
            assets.nMilitaryOrder += (int)Math.Clamp(Most(turn.Player) - assets.nMilitaryOrder, 0, due);
        }

        last.time = last.time == 0 ? turn.Now : last.time + (due * OrderRules.SecondsEach);
        return true;
    }

    public static void SendTime(Turn turn) =>
        turn.Send(ProtocolType.SC_GAME_EVENT, new GameEvent
        {
            eventtype = (int)EGameEvent.GE_JUNLING_LAST_REWARD_TIME,
            int64param = [turn.Player.Look<LastOrder>().time],
        });

    private static void HandOut(Turn turn)
    {
        foreach (var own in turn.World.Players.Online.Select(turn.For).Where(Refill))
        {
            Assets.Send(own);
            SendTime(own);
        }
    }

    private sealed class LastOrder
    {
        public long time;
    }
}
