using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The shop's shelves: each row of the table is one purchase, and rows of one index are the same goods.</summary>
internal static class Shop
{
    private const int MostAtOnce = 9999;

    public static void Register(Routes routes)
    {

        // The game waits for the event; without numbers it only ends the wait.
        routes.On<GameEvent>(ProtocolType.CS_REQ_SHOP_BUY, Buy, static turn => turn.Event(EGameEvent.GE_ShopGameGoods));
        routes.AtLogin(LoginStep.Progress, SendAll);
        routes.EachDay(SendAll);
        routes.KeepsTimes<Shelf>(static (shelf, times) => times.Day(ref shelf.day));
    }

    public static void SendAll(Turn turn) => turn.Send(ProtocolType.SC_RSP_SHOP_BUY, [.. Used(turn)]);

    private static void Buy(Turn turn, GameEvent request)
    {
        var count = Math.Max(1, request.Number(2));
        if (CSVShop.Instance().GetItem(request.Number(0)) is not { } row || count > MostAtOnce)
        {
            throw new Refusal(Refusal.Malformed);
        }

        Refusal.Unless(Power.Of(turn.Player) >= row.nLimitPower, Refusal.NotEarned);
        Refusal.Unless(IsOnSale(turn, row), Refusal.NotOpen);
        Refusal.Unless(row.nType != (int)ERewardType.RG_CARD_SKIN || (count == 1 && !Skins.Has(turn.Player, row.nSubType)),
            "Store_OwnedAlready");
        var used = Used(turn);
        var bought = row.nDaily == CSVShop.Unlimited ? [.. Enumerable.Repeat(row, count)]
            : CSVShop.Instance().Group(row.nIndex).Where(other => !used.Contains(other.id)).Take(count).ToList();
        if (bought.Count < count || bought[0] != row)
        {
            throw new Refusal(Refusal.SoldOut);
        }

        Assets.Pay(turn, ERewardType.RT_Money, bought.Sum(one => (long)one.nPrice));
        if (row.nDaily != CSVShop.Unlimited)
        {
            used.AddRange(bought.Select(one => one.id));
        }

        Reward[] goods = [new((ERewardType)row.nType, row.nSubType, bought.Sum(one => one.nCount))];
        Rewards.RequireRoom(turn, goods);
        Rewards.Grant(turn, goods, ERewardSourceType.RST_Shop);
        turn.Did(DeedKind.Bought, row.nType, count);
        SendAll(turn);
        turn.Event(EGameEvent.GE_ShopGameGoods, row.id, row.nType);
    }

    private static bool IsOnSale(Turn turn, CSVShop.Item row)
    {
        var start = ServerClock.Read(turn.World, string.Join('|', row.arrStartTime));
        return start == 0 || (turn.Now >= start && (row.nExpireMinutes < 1 || turn.Now <= start + (row.nExpireMinutes * 60L)));
    }

    private static List<int> Used(Turn turn)
    {
        var shelf = turn.Player.Part(() => new Shelf { used = [] });
        var today = ServerClock.Day(turn.World);
        if (shelf.day < today)
        {
            shelf.day = today;
            shelf.used!.RemoveAll(id => CSVShop.Instance().GetItem(id) is null or { nDaily: CSVShop.Daily });
        }

        return shelf.used!;
    }

    private sealed class Shelf
    {
        public List<int>? used;
        public int day;
    }
}
