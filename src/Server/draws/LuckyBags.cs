using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Lucky bags are on sale week after week, and filled again every day.</summary>
internal static class LuckyBags
{
    private const int FirstDrawType = 300;

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_LUCKBAG_COST, Buy);
        routes.AtLogin(LoginStep.InCity, Send);
        routes.EachDay(turn =>
        {
            Send(turn);
            turn.Send(ProtocolType.SC_FRESH_STATUS_PUSH, [.. CSVLuckyBag.Instance().m_kItems.Keys]);
        });
    }

    private static string Counter(CSVLuckyBag.Item bag) => $"lucky bag {bag.id}";

    private static void Send(Turn turn)
    {
        var bags = CSVLuckyBag.Instance().m_kItems.Values;
        turn.Send(ProtocolType.SC_OPEN_STATUS_PUSH, new GameEvents
        {
            items = [.. bags.Select(bag =>
                new GameEvent { intparam = [bag.id], uintparam = [1], uint64param = [(ulong)Opened(turn, bag)] })],
        });
        turn.Send(ProtocolType.SC_REMAIN_TIMES_PUSH, new GameEvents
        {
            items = [.. bags.Select(bag => new GameEvent { intparam = [bag.id], uintparam = [(uint)Left(turn, bag)] })],
        });
    }

    private static int Left(Turn turn, CSVLuckyBag.Item bag) =>
        Math.Max(0, bag.iCountUpperLimit - Daily.Count(turn, Counter(bag)));

    /// <summary>When the bag last opened: it opens again at the midnight on which its time ends.</summary>
    private static long Opened(Turn turn, CSVLuckyBag.Item bag)
    {
        var days = Math.Max(1, bag.iHoldTime * ServerClock.SecondsAnHour / ServerClock.SecondsADay);
        return ServerClock.Midnight(turn.World) - ((long)(ServerClock.Day(turn.World) % days) * ServerClock.SecondsADay);
    }

    private static void Buy(Turn turn, GameEvent request)
    {
        var bag = CSVLuckyBag.Instance().GetItem(request.Number(0)) ?? throw new Refusal(Refusal.NotOpen);
        Daily.Use(turn, Counter(bag), bag.iCountUpperLimit, reason: Refusal.SoldOut);
        Draws.Pay(turn, CSVLotteryType.Instance().GetItem(FirstDrawType + bag.id)!, 1);
        var drop = turn.Random.One([.. bag.iRewardId.Where(id => id != 0)]);
        Rewards.Grant(turn, [Draws.FromBag(turn.Random, drop).Reward], ERewardSourceType.RST_LUCKBAG);
        turn.Send(ProtocolType.SC_LUCKBAG_COST_RE, bag.id);
        turn.Did(DeedKind.Drew, FirstDrawType + bag.id);
        News.Say(turn, EBroadcastType.EB_LUCKY_BAG, "luckybag");
    }
}
