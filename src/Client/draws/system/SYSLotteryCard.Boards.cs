using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The draws that keep a state between them: the sheet, the treasure ring and the wish.</summary>
public partial class SYSLotteryCard
{
    public const int Max_Cell_Index = 9;

    private const int LineReward = 1;
    private const int TreasureSettings = 1;

    /// <summary>The cells on the diagonals: the corners, then the middle.</summary>
    private static readonly int[] _litCells = [1, 3, 7, 9, 5];

    private readonly List<string> m_lSheetLotteryTip = [];
    private CSReqSheetLottery? m_ReqSheet;
    private SCTreasureLottery? m_kTreasureData;
    private int m_SheetIdCur;
    private List<int> m_SheetObtainPre = [];
    private List<int> m_SheetObtainCur = [];
    private List<int> m_SheetObtain = [];

    /// <summary>The chosen row of CSVRebelFateIndicatedLotteryList, or 0.</summary>
    public int Wish { get; private set; }

    public void SetLotSheetId(CSReqSheetLottery reqSheet) => m_ReqSheet = reqSheet;

    public void OnRequesGetSheetInfo(bool isRefresh) => AskAtOnce(
        m_ReqSheet, isRefresh ? ProtocolType.CS_REQ_SHEET_REFRESH : ProtocolType.CS_REQ_SHEET_LOTTERY_INFO,
        ProtocolType.SC_SEND_SHEET_LOTTERY_INFO);

    public void OnRecieve_SCSheetInfo(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCSheetLottery>(kStream) is { } sheet)
        {
            RefreshSheetId(sheet.sheet_id);
            m_SheetObtainPre = sheet.rewarded_cell_idxs ?? [];
            MessageHelper.Broadcast(MessageName.MN_LotterySheetGetSheetInfo, m_SheetIdCur, m_SheetObtainPre, sheet.lucy_count);
        }
    }

    public void OnRecieve_SCSheetLotteryCard(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCSheetLottery>(kStream) is not { } reply)
        {
            return;
        }

        // A reply without cells names the next sheet already, but the last cell was won on the old one.
        m_SheetObtainCur = reply.rewarded_cell_idxs ?? [];
        var isFull = m_SheetObtainCur.Count == 0;
        AddSheetLotteryTip(isFull ? m_SheetIdCur : reply.sheet_id, m_SheetObtainPre, m_SheetObtainCur, reply.rewarded_bingo_idxs);
        RefreshSheetId(reply.sheet_id);
        m_SheetObtain = [.. (isFull ? Enumerable.Range(1, Max_Cell_Index) : m_SheetObtainCur).Except(m_SheetObtainPre)];
        TakeCards(reply.card, (first, others) =>
            MessageHelper.Broadcast<Card?, Card[], int>(MessageName.MN_LotterySheetRsp, first, others, reply.lucy_count));
    }

    public void RefreshSheetId(int nSheetId)
    {
        if (nSheetId != m_SheetIdCur && m_SheetIdCur != 0)
        {
            m_lSheetLotteryTip.Add(ConstString.Lan("UI_CardSheetShop_Tip03"));
        }

        m_SheetIdCur = nSheetId;
    }

    public int GetCurSheetId() => m_SheetIdCur;

    public List<int> SheetGetObtainPreList() => m_SheetObtainPre;

    public List<int> SheetGetObtainCurList() => m_SheetObtainCur;

    public List<int> SheetGetObtainPos() => m_SheetObtain;

    public void SheetObtainListUpdate() => m_SheetObtainPre = [.. m_SheetObtainCur];

    public List<string> GetSheetLotteryTipList() => m_lSheetLotteryTip;

    public List<int> GetAllCellIdxBySheetId(int nSheetId) =>
        [.. RowsOfSheet(nSheetId).Select(static row => row.nCellIdx).Where(static cell => cell != 0).Distinct()];

    public void AddSheetLotteryTip(int nSheetId, List<int> before, List<int> now, List<int>? lines)
    {
        var cells = (before.Except(now).Any() ? GetAllCellIdxBySheetId(nSheetId) : now).Except(before);
        var rows = cells.SelectMany(cell => RowsOfSheet(nSheetId).Where(row => row.nCellIdx == cell))
            .Concat((lines ?? []).Select(CSVSheetLottery.Instance().GetItem).OfType<CSVSheetLottery.Item>());
        foreach (var row in rows)
        {
            var reward = SYSInfoSystem.Instance().FillResData(row.strReward);
            var name = SYSInfoSystem.Instance().GetResourceName(reward.eType, reward.kParam.FirstOrDefault(), 0, 0);
            var amount = StringHelper.NumberShorthand(reward.nCount);
            m_lSheetLotteryTip.AddRange(row.nRewardType == 0
                ? [ConstString.LanFormat("UI_CardSheetShop_Tip01", row.nCellIdx, name, amount)]
                : [LineTip(name, amount), LineTip(ConstString.Lan("UI_CardSheetShop_SpecialCount").Trim(), 1)]);
        }

        static string LineTip(string name, object amount) => ConstString.LanFormat("UI_CardSheetShop_Tip02", name, amount);
    }

    public int GetSheetFxIndex(int nCell) => Array.IndexOf(_litCells, nCell);

    public void GetSheetLotteryLineReward(ref int nType, ref int nCount)
    {
        if (RowsOfSheet(m_SheetIdCur).FirstOrDefault(static row => row.nRewardType == LineReward) is { } line)
        {
            var reward = SYSInfoSystem.Instance().FillResData(line.strReward);
            (nType, nCount) = ((int)reward.eType, reward.nCount);
        }
    }

    public void OnReqTreasureLottery(int nEventType, int nParam) => AskAtOnce(
        new GameEvent { eventtype = nEventType, intparam = [nParam] }, ProtocolType.CS_TREASURE_LOTTERY_REQ,
        ProtocolType.SC_TREASURE_LOTTERY_RSP);

    public void OnRecTreasureLotteryData(int iMsgType, Stream kStream)
    {
        m_kTreasureData = Wire.Read<SCTreasureLottery>(kStream);
        switch ((ETreasureLottery?)m_kTreasureData?.iOpType)
        {
            case ETreasureLottery.ETL_INFO:
                MessageHelper.Broadcast(MessageName.MN_TreasureLotteryRefresh);
                break;
            case ETreasureLottery.ETL_REFRESH:
                MessageHelper.Broadcast(MessageName.MN_TreasureLotteryRefresh);
                SYSInfoSystem.ToastKey("Refresh_Success");
                break;
            case ETreasureLottery.ETL_LOTTERY when m_kTreasureData!.iItemPos is { } places:
                MessageHelper.Broadcast(MessageName.MN_TreasureLotteryReward, string.Join('|', places));
                break;
            case ETreasureLottery.ETL_LOTTERY:
                SYSInfoSystem.Instance().ShowDebugInfo("Reward pos is null");
                break;
        }
    }

    public SCTreasureLottery? GetTreasureData() => m_kTreasureData;

    public CSVTreasureLotteryConf.Item? GetTreasureConfig() => CSVTreasureLotteryConf.Instance().GetItem(TreasureSettings);

    public int GetTreasureMaxLuckPoint() => GetTreasureConfig()?.nMaxLuck ?? 0;

    public void ChooseWish(int entry) =>
        Ask(Wire.Numbers(entry), ProtocolType.CS_CARD_REBEL_FATE_INDICATED_SET, ProtocolType.SC_CARD_REBEL_FATE_INDICATED_SET);

    public void RedeemWish() =>
        Ask(Wire.Numbers(1), ProtocolType.CS_CARD_REBEL_FATE_INDICATED_LOTTERY,
            ProtocolType.SC_CARD_REBEL_FATE_INDICATED_LOTTERY);

    internal static IEnumerable<CSVSheetLottery.Item> RowsOfSheet(int sheet) =>
        CSVSheetLottery.Instance().m_kItems.Values.Where(row => row.nSheetId == sheet);

    private void OnWishSet(int iMsgType, Stream kStream) => Wish = Wire.Read<GameEvent>(kStream)?.intparam?.FirstOrDefault() ?? 0;
}
