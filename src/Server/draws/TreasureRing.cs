using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The ring of prizes. The draw that fills the gauge of luck always lands on a rare one.</summary>
internal static class TreasureRing
{
    private const int LargeDraw = 10;

    private static CSVTreasureLotteryConf.Item Settings => CSVTreasureLotteryConf.Instance().GetItem(1)!;

    private static IEnumerable<CSVTreasureLottery.Item> Places =>
        CSVTreasureLottery.Instance().m_kItems.Values.OrderBy(row => row.id);

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_TREASURE_LOTTERY_REQ, ETreasureLottery.ETL_LOTTERY, Draw);
        routes.On<GameEvent>(ProtocolType.CS_TREASURE_LOTTERY_REQ, ETreasureLottery.ETL_REFRESH, (turn, _) => Refresh(turn));
        routes.AtLogin(LoginStep.Progress, turn => Send(turn, ETreasureLottery.ETL_INFO));
    }

    private static void Send(Turn turn, ETreasureLottery answered, List<int>? won = null) =>
        turn.Send(ProtocolType.SC_TREASURE_LOTTERY_RSP, new SCTreasureLottery
        {
            iOpType = (int)answered,
            kItems = [.. Of(turn).prizes],
            iLuckyPoint = Of(turn).luck,
            iItemPos = won,
        });

    /// <summary>The request names what it means to pay, which only says whether it is one draw or ten.</summary>
    private static void Draw(Turn turn, GameEvent request)
    {
        Refusal.Unless(Activities.Open(turn, EActivityType.EAT_TreasureLottery).Any(), Refusal.NotOpen);
        var draws = request.Number(0) == Settings.nLotCostCount ? 1 : LargeDraw;
        Refusal.Unless(request.Number(0) == draws * Settings.nLotCostCount, Refusal.Malformed);
        Assets.Pay(turn, (ERewardType)Settings.nLotCostType, draws * Settings.nLotCostCount, Settings.nLotCostSubType);
        var (ring, won) = (Of(turn), new List<int>());
        while (won.Count < draws)
        {
            var isFull = ring.luck + Settings.nAddLuck >= Settings.nMaxLuck;
            won.Add(turn.Random.Pick(Places.Where(place => !isFull || place.nIsRare == 1), place => place.nWeight)!.id - 1);
            ring.luck = isFull ? 0 : ring.luck + Settings.nAddLuck;
        }

        var prizes = won.ConvertAll(place => DrawPools.RewardOf(CSVResourceItem.Instance().GetItem(ring.prizes[place])!));
        Rewards.Grant(turn, prizes, ERewardSourceType.RST_TREASURE_LOTTERY);
        Send(turn, ETreasureLottery.ETL_LOTTERY, won);
    }

    private static void Refresh(Turn turn)
    {
        Refusal.Unless(Activities.Open(turn, EActivityType.EAT_TreasureLottery).Any(), Refusal.NotOpen);
        Assets.Pay(turn, (ERewardType)Settings.nRefreshCostType, Settings.nRefreshCostCount, Settings.nRefreshCostSubType);
        Of(turn).prizes.Clear();
        Assets.Send(turn);
        Send(turn, ETreasureLottery.ETL_REFRESH);
    }

    private static HeldRing Of(Turn turn)
    {
        var ring = turn.Player.Part<HeldRing>();
        if (ring.prizes.Count != Places.Count() || ring.prizes.Exists(id => CSVResourceItem.Instance().GetItem(id) is null))
        {
            ring.prizes = [.. Places.Select(place => Draws.FromBag(turn.Random, place.nDropBag).Item)];
        }

        return ring;
    }

    private sealed class HeldRing
    {
        public List<int> prizes = [];
        public int luck;
    }
}
