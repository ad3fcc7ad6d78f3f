using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>Draws of weapons, runes and at the border, kept until a window has shown them; and the oracle.</summary>
public partial class SYSShopSystem
{
    private const int Settings = 1;
    private const string OracleScript = "system_divination";

    private readonly List<MagicWeapon> m_lLotteryWeapons = [];
    private readonly List<ResData> m_lLotteryResDatas = [];
    private readonly List<ResData> m_lBorderListDatas = [];
    private readonly List<RuneInfo> m_lRuneListDatas = [];
    private int dailyFreeTimes;

    public int DActiveStage { get; set; }

    public int DTodayFreeTimes { get; set; }

    public int DTotalDrawTimes { get; set; }

    public List<MagicWeapon> GetWeaponList() => m_lLotteryWeapons;

    public List<ResData> GetResDataList() => m_lLotteryResDatas;

    public List<RuneInfo> GetRuneDataList() => m_lRuneListDatas;

    public List<ResData> GetBorderResData() => m_lBorderListDatas;

    public void ClearWeaponListAndResDataList()
    {
        m_lLotteryWeapons.Clear();
        m_lLotteryResDatas.Clear();
    }

    public void ClearRuneListAndResDataList()
    {
        m_lRuneListDatas.Clear();
        m_lLotteryResDatas.Clear();
    }

    /// <summary>The list begins at a random place, so that the promised weapon isn't always the same icon.</summary>
    public void OnWeaponLottery(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCDataMagicWeapons>(kStream) is not { weapons: { } weapons } reply)
        {
            return;
        }

        var first = Chance.Range(0, weapons.Count);
        m_lLotteryWeapons.AddRange(weapons.Skip(first).Concat(weapons.Take(first))
            .Select(static weapon => SYSMagicWeapon.Instance().ParseWeapon(weapon, false)).OfType<MagicWeapon>());
        m_lLotteryResDatas.AddRange((reply.lotReslist ?? []).Select(RewardOf));
        MessageHelper.Broadcast(MessageName.MN_WeaponLotteryResult);
    }

    public void OnRuneLottery(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCNormalRewardInfo>(kStream)?.goods is not { } goods)
        {
            DebugEx.LogError("OnRuneLottery, normalRewardInfo or normalRewardInfo.goods is null");
            return;
        }

        var runes = SYSRuneSystem.Instance();
        m_lRuneListDatas.AddRange(goods.Where(static one => one.goodType == (int)ERewardType.RT_Rune)
            .Select(static one => one.param ?? []).Select(ids =>
                runes.m_kRuneMap.GetValueOrDefault(ids.ElementAtOrDefault(1)) ?? runes.GetRuneInfoByCsvID(ids.FirstOrDefault()))
            .OfType<RuneInfo>());
    }

    public void OnBorderShop(int iMsgType, Stream kStream)
    {
        if (Wire.Read<SCDataMagicWeapons>(kStream)?.lotReslist is { } rewards)
        {
            m_lBorderListDatas.Clear();
            m_lBorderListDatas.AddRange(rewards.Select(RewardOf));
        }

        MessageHelper.Broadcast(MessageName.MN_BorderShopAward);
    }

    /// <summary>False, and nothing is sent, without the passes.</summary>
    /// <param name="refused">Called when the server refuses the draw.</param>
    public bool SendLotteryBorder(int nCount, Action? refused = null)
    {
        if (CSVDisanxiConfig.Instance().GetItem(Settings) is not { } settings
            || SYSInfoSystem.Instance().CheckResource(nCount * settings.nRFLotCost, ERewardType.RG_REBEL_FATE_RESOUCE,
                DrawGoods.BorderPass).Length > 0)
        {
            return false;
        }

        Send(Wire.Numbers(nCount, 0), ProtocolType.CS_CARD_REBEL_FATE_LOTTERY_RESOURCE, refused);
        return true;
    }

    public void InitDaily() => dailyFreeTimes = CSVDivinationGlobalCfg.Instance().GetItem(Settings)?.nDailyFree ?? 0;

    public void OnReqDivination() =>
        Ask(new GameEvent(), ProtocolType.CS_BATTLE_FORMATION_DIVINE, ProtocolType.SC_BATTLE_FORMATION);

    public int[]? GetCurDivinationCost() => CSVDivination.Instance().GetItem(DActiveStage)?.nCost;

    public void OnReceiveDivinationData(int iMsgType, Stream kStream)
    {
        var state = Wire.Read<SCBattleFormation>(kStream) ?? new SCBattleFormation();
        DActiveStage = Math.Max(1, state.nDivine);
        DTodayFreeTimes = Math.Max(0, dailyFreeTimes - state.nDivineCount);
        DTotalDrawTimes = state.nDivineTotalCount;
        ScriptMgr.Instance().CallLuaFunction(OracleScript, "OnResolveData");
    }

    public void OnGetDivinationAwards(SCNormalRewardInfo? data)
    {
        var awards = (data?.goods ?? []).ConvertAll(static goods =>
            SYSInfoSystem.Instance().FillResData($"{goods.goodType}|{goods.param?.FirstOrDefault() ?? 0}|{goods.count}"));
        awards.FindAll(static award => award.kParam.Count >= 2)
            .ForEach(static award => award.kParam[1] = (int)ERewardSourceType.RST_DIVINATION);
        ScriptMgr.Instance().CallLuaFunction(OracleScript, "OnRewardHandle", awards);
    }

    private static ResData RewardOf(OneAttachment one) =>
        SYSInfoSystem.Instance().SetNewResData((ERewardType)one.iType, one.iParam?.FirstOrDefault() ?? 0, 0, one.iCount);
}
