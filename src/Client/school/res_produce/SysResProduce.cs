using Shared;
using velmorprotocol;
using static Client.DataTypeIndex;

namespace Client;

/// <summary>
/// The estates: what they hold and cost, and the news of them.
/// Other files have the plundering and the errands.
/// </summary>
public partial class SysResProduce : Singleton<SysResProduce>
{
    /// <summary>In the order of events; nothing is ever removed.</summary>
    public readonly List<string> m_ResMsgList = [];
    public int m_nResMsgDirtyflag;

    private const int Riot = 3;
    private const int Disaster = 1;
    private const int Increase = 2;
    private const int Reward = 4;

    private List<GameEventAttacher> _news = [];

    internal static SCResourceProduceAsset? State => PlayerData.Instance().GetDataObject<SCResourceProduceAsset>(DTI_Res);

    private static long Now => (long)UT_TimeSystem.Instance().GetServerTime();

    public void Init()
    {
        _news =
        [
            new((int)EGameEvent.GE_HarvestResMsg, OnEventHarvestRes), new((int)EGameEvent.GE_PlunderResMsg, OnPlunderHarvestRes),
            new((int)EGameEvent.GE_BePlunderResMsg, OnBePlunderHarvestRes),
        ];
        var broadcasts = SYSBroadcastSystem.Instance();
        broadcasts.RegisterParseFunc((int)EBroadcastType.EB_ResProduct_Open, OnBroadcastOpen);
        broadcasts.RegisterParseFunc((int)EBroadcastType.EB_ResProduct_LevelUp, OnBroadcastLeveUp);
        broadcasts.RegisterParseFunc((int)EBroadcastType.EB_ResProduct_Plunder_Win, OnBroadcastPlunderWin);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_PLUNDER_NOT_FOUND_TARGET, OnRecvNotFindTarget);
    }

    public void Exit()
    {
        _news.ForEach(static listener => listener.Dispose());
        _news = [];
    }

    public CSVResProductUnit.Item? GetResProductCSVItem(int nIndex, int nLevel) =>
        CSVResProductUnit.Instance().Find(nIndex, nLevel);

    public int GetLevelResProduceRate(int nIndex, int nLevel) => Estates.Rate(nIndex, nLevel);

    /// <summary>The price of reaching a level.</summary>
    public bool GetUnitUpgradePayInfo(int nIndex, int nLevel, out int nMoney, out int nCardSoul)
    {
        var row = GetResProductCSVItem(nIndex, nLevel);
        (nMoney, nCardSoul) = (row?.nMoney ?? -1, row?.nCardSoul ?? -1);
        return row is not null;
    }

    public string GetCityName(int nIndex) => CSVResProductUnit.Instance().NameOf(nIndex);

    /// <summary>Souls a minute: of one estate, or of all with the factor of an activity.</summary>
    public int GetResProduceRate(int nIndex, bool bTotal)
    {
        if (State?.arrUnit is not { } units)
        {
            return 0;
        }

        return bTotal
            ? (int)(SumOfRates * (Harvest?.GetActitivyRateParam() ?? 1))
            : Estates.Rate(nIndex, units[nIndex].iLevel);
    }

    /// <summary>Something waits: a full estate, a reward for a defence, a finished errand.</summary>
    public bool HasNotice() => ELimitIndex.LI_Manor.IsOpen() && State is not null
        && (HasFullEstate || HasDefendNotice() || HasTaskRewardNotice());

    /// <summary>The same, without a reward that is no longer given today.</summary>
    internal bool HasWork => HasFullEstate || HasDefendReward || HasTaskRewardNotice();

    private static bool HasFullEstate => State?.arrUnit?.Index().Any(static unit => IsFull(unit.Index, unit.Item)) == true;

    /// <param name="nPayType">1 souls, 2 diamonds.</param>
    public void OnReqUpgradeCity(int nIndex, int nPayType)
    {
        Send(
            new CSOpenResUnit { prototype = (int)ProtocolType.CS_RES_PRODUCE_OPEN_UNIT, unitindex = nIndex, ipaytype = nPayType },
            ProtocolType.CS_RES_PRODUCE_OPEN_UNIT);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_RES_PRODUCE_SYNC_STAT, 0.1f, 3);
        CardLook.Play("Audio/Common/ceremony");
    }

    public void SendReqHarvest(int nIndex)
    {
        Send(new CSHarvestResUnit { prototype = (int)ProtocolType.CS_RES_PRODUCE_GET_RES, unitindex = nIndex },
            ProtocolType.CS_RES_PRODUCE_GET_RES);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForEvent((int)EGameEvent.GE_HarvestResMsg, 0.5f, 3);
        CardLook.Play("Audio/ResProduce/Harvest");
    }

    public void OnRecTaskListUpdate() => MessageHelper.Broadcast(MessageName.MN_ResState_Update);

    public void OnEventHarvestRes()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is not [var index, var gain, var side, var kind, ..]
            || CSVResProductUnit.Instance().GetItem(index + 1) is not { } row)
        {
            return;
        }

        var text = $"{row.strName}{ConstString.Lan("GetCardSoul")}{gain},";
        var reason = (side, kind) switch
        {
            ( > 0, Reward) => "RewardCardSoul",
            ( > 0, Increase) => "CardSoulIncrease",
            ( < 0, Riot) => "RiotCardSoulLoss",
            ( < 0, Disaster) => "DisasterCardSoulLoss",
            _ => null,
        };
        Tell(side == 0
            ? ConstString.LanFormat("TextFormat", text)
            : $"{text}{(reason is null ? "" : ConstString.Lan(reason))}{Math.Abs(side)}");
        SYSInfoSystem.Toast(ConstString.LanFormat("Estate_Harvested", row.strName, gain + side));
        MessageHelper.Broadcast(MessageName.MN_HandlerEventHarvestRes, index, gain, Math.Abs(side), kind);
        OSSLog.Fengdi.Havest(gain);
    }

    public static bool OnBroadcastOpen(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput) =>
        Format(EBroadcastType.EB_ResProduct_Open, nBroadcastID, strParam, [], out strOutput);

    public static bool OnBroadcastLeveUp(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput) =>
        Format(EBroadcastType.EB_ResProduct_LevelUp, nBroadcastID, strParam, intParam, out strOutput);

    public static bool OnBroadcastPlunderWin(int nBroadcastID, List<string> strParam, List<int> intParam, out string strOutput) =>
        Format(EBroadcastType.EB_ResProduct_Plunder_Win, nBroadcastID, strParam, intParam, out strOutput);

    /// <summary>The first open activity of the good harvest, if it is one that has factors.</summary>
    private static SYSActivityResProduce? Harvest => Find(HarvestRow) as SYSActivityResProduce;

    private static CSVActivity.Item? HarvestRow => CSVActivity.Instance().m_kItems.Values
        .FirstOrDefault(static row => row.nType == (int)EActivityType.EAT_ResProduce && Find(row)?.IsOpen() == true);

    /// <summary>Why estates bring more than they promise one by one; empty when they don't, or when none is open.</summary>
    internal static string WhyMore => SumOfRates > 0 && Harvest?.GetActitivyRateParam() is { } factor and not 1
        ? ConstString.LanFormat("Estate_Event", HarvestRow!.strDefaultTitle, factor)
        : "";

    private static int SumOfRates =>
        (State?.arrUnit ?? []).Index().Sum(static unit => Estates.Rate(unit.Index, unit.Item.iLevel));

    private static SYSAcivityBase? Find(CSVActivity.Item? row) =>
        row is null ? null : SYSActivitySystem.Instance().GetAcivity(row.id);

    private static bool IsFull(int index, SCResourceProduceAsset.ResUnit unit) =>
        Estates.Rate(index, unit.iLevel) is not 0 and var rate && Estates.Held(unit, rate, Now) >= (long)rate * Estates.Storage;

    private static bool Format(EBroadcastType kind, int id, List<string> names, List<int> numbers, out string text)
    {
        text = null!;
        if (id != (int)kind || names.Count != 1 || (kind != EBroadcastType.EB_ResProduct_Open && numbers.Count == 0))
        {
            return false;
        }

        text = TextFormat.Fill(UTF8String.BroadcastFormatter(kind), names[0],
            numbers.FirstOrDefault());
        return true;
    }

    private void Tell(string text)
    {
        m_ResMsgList.Add(text);
        m_nResMsgDirtyflag++;
    }
}
