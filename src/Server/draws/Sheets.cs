using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// The sheet of nine cells. Its activity has the plain and the lucky pool,
/// and the prices of a draw and of a new sheet.
/// </summary>
internal static class Sheets
{
    private const int DrawType = 1600;

    public static void Register(Routes routes)
    {
        routes.On<CSReqSheetLottery>(ProtocolType.CS_REQ_SHEET_LOTTERY_INFO, (_, _) => { }, Send);
        routes.On<CSReqSheetLottery>(ProtocolType.CS_REQ_SHEET_REFRESH, Refresh, Send);
        routes.On<CSReqSheetLottery>(ProtocolType.CS_REQ_SHEET_LOTTERY, Draw);
    }

    private static void Send(Turn turn) => turn.Send(ProtocolType.SC_SEND_SHEET_LOTTERY_INFO, Describe(Of(turn)));

    private static SCSheetLottery Describe(HeldSheet held) =>
        new() { sheet_id = held.sheet, rewarded_cell_idxs = [.. held.cells], lucy_count = held.luckyDraws };

    private static void Refresh(Turn turn, CSReqSheetLottery request)
    {
        if (Pay(turn, request, activity => activity.strParam3) is not null)
        {
            Replace(turn, Of(turn));
            Assets.Send(turn);
        }
    }

    private static void Draw(Turn turn, CSReqSheetLottery request)
    {
        if (Pay(turn, request, activity => activity.strParam2) is not { } activity)
        {
            return;
        }

        var held = Of(turn);
        var pool = held.luckyDraws > 0 ? activity.nParam2 : activity.nParam1;
        var cell = turn.Random.Pick(OpenCells(held), row => row.nRewardWeight)!;
        held.cells.Add(cell.nCellIdx);
        var lines = Rows(held.sheet).Where(row => row.nRewardType != 0 && CellNumbers.All(row.strLineRewardLimit) is var line
            && line.Contains(cell.nCellIdx) && line.All(held.cells.Contains)).ToList();
        held.luckyDraws = Math.Max(0, held.luckyDraws - 1) + lines.Count;
        if (!OpenCells(held).Any())
        {
            Replace(turn, held);
        }

        var reply = Describe(held);
        reply.rewarded_bingo_idxs = lines.ConvertAll(row => row.id);
        Draws.Deal(turn, pool, 1, cards =>
        {
            reply.card = cards;
            turn.Send(ProtocolType.SC_SHEET_LOTTERY, reply);
        });
        Rewards.Give(turn, Rewards.Read([cell.strReward, .. lines.Select(row => row.strReward)]));
        turn.Did(DeedKind.Drew, DrawType);
    }

    /// <summary>The activity, once the price is taken; else the player has been told why not.</summary>
    private static CSVActivity.Item? Pay(Turn turn, CSReqSheetLottery request, Func<CSVActivity.Item, string> priceOf)
    {
        var activity = Activities.Open(turn, EActivityType.EAT_LotterySheet).FirstOrDefault(row => row.id == request.activity_id);
        if (activity is null || !Reward.TryParse(priceOf(activity), out var price))
        {
            turn.Event(EGameEvent.GE_SHEET_LOTTERY_NOT_OPEN);
            return null;
        }

        if (Assets.Held(turn.Player, price.Kind, price.Parameter) < price.Count)
        {
            turn.Event(EGameEvent.GE_SHEET_LOTTERY_NOT_ENOUGH_RES);
            return null;
        }

        Assets.Pay(turn, price.Kind, price.Count, price.Parameter);
        return activity;
    }

    private static HeldSheet Of(Turn turn)
    {
        var held = turn.Player.Part<HeldSheet>();
        if (!OpenCells(held).Any())
        {
            Replace(turn, held);
        }

        return held;
    }

    /// <summary>By another, if there is one.</summary>
    private static void Replace(Turn turn, HeldSheet held)
    {
        var others = CSVSheetLottery.Instance().m_kItems.Values.DistinctBy(row => row.nSheetId)
            .Where(row => row.nSheetId != held.sheet);
        (held.sheet, held.cells) = (turn.Random.Pick(others, row => row.nSheetWeight)?.nSheetId ?? held.sheet, []);
    }

    private static IEnumerable<CSVSheetLottery.Item> Rows(int sheet) =>
        CSVSheetLottery.Instance().m_kItems.Values.Where(row => row.nSheetId == sheet);

    private static IEnumerable<CSVSheetLottery.Item> OpenCells(HeldSheet held) =>
        Rows(held.sheet).Where(row => row.nCellIdx != 0 && !held.cells.Contains(row.nCellIdx));

    private sealed class HeldSheet
    {
        public int sheet;
        public List<int> cells = [];
        public int luckyDraws;
    }
}
