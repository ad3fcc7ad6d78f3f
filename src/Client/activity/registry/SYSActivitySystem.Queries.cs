using System.Globalization;
using Shared;
using velmorprotocol;
using static Shared.EActivityType;

namespace Client;

// Which activities there are, and where they are shown.
public partial class SYSActivitySystem
{
    private const int UnknownPowerLimit = 99999;
    private const int WorldHeroBag = (int)ECardLotteryType.CLT_WorldHero;

    // Everything else is shown among the expeditions, but for the holiday, which has windows of its own.
    private static readonly HashSet<EActivityType> _events =
    [
        EAT_Advertisement, EAT_FriendInvite, EAT_ExtraReward, EAT_Accumulation, EAT_FirstRechargeBack, EAT_NormalRechargeBack,
        EAT_FirstRecharge, EAT_LotteryCard, EAT_ResProduce, EAT_FacebookInviteFriend, EAT_LotteryMixer, EAT_LotterySheet,
        EAT_TreasureLottery, EAT_Smriti, EAT_Jigsaw, EAT_MagicWeaponLottery, EAT_Answer, EAT_Jiuyan, EAT_Celebrat,
        EAT_RuneLottery, EAT_RechargeMarathon, EAT_URL,
    ];

    private readonly Dictionary<int, int> m_KDicBlessingCount = [];
    private float m_fSmiritiDiscount = 1;

    public Dictionary<int, SYSAcivityBase> GetAllActivitys() => m_kActivityMap;

    public List<int> GetOpenActivity() => m_iOpendActivity;

    public int GetDirtyFlag() => m_nDirtyFlag;

    public bool IsActivtiyOpen(int nId) => GetAcivity(nId)?.IsOpen() == true;

    public int GetCurrentActivityID() => m_kCurActivity;

    public void RestoreBattle(int activityId) => m_kCurActivity = activityId;

    public int GetCurrentShowIndex() => m_kCurrentShowIndex;

    public void SetCurrentShowIndex(int nIndex) => m_kCurrentShowIndex = nIndex;

    public CSVActivity.Item[] GetActivityCfgByType(EActivityType eType) =>
        [.. CSVActivity.Instance().m_kItems.Values.Where(row => row.nType == (int)eType)];

    /// <summary>The row of the first open activity of a kind.</summary>
    public CSVActivity.Item? OpenRow(EActivityType eType) =>
        Array.Find(GetActivityCfgByType(eType), row => IsActivtiyOpen(row.id));

    public int GetActivityIDByType(EActivityType eType) => OpenRow(eType)?.id ?? 0;

    public int GetActivityOpenIDByType(int nType) => GetActivityIDByType((EActivityType)nType);

    /// <summary>The open activity that sells a month card.</summary>
    public int GetLunaCardActivityID(int nGoodsId) => Array.Find(
        GetActivityCfgByType(EAT_LunaCard), row => IsActivtiyOpen(row.id) && row.strParam1.Split('|').Contains($"{nGoodsId}"))?.id
        ?? 0;

    /// <summary>Open or not.</summary>
    public SYSAcivityBase? GetActivityByType(EActivityType eType) =>
        GetActivityCfgByType(eType) is [var first, ..] ? GetAcivity(first.id) : null;

    public EActivityType GetActivityTypeByID(int nId) => (EActivityType)(Row(nId)?.nType ?? 0);

    public int GetActivityShowUIType(int id) =>
        int.TryParse(Row(id)?.strUIIndex.Split('|')[0], CultureInfo.InvariantCulture, out var window) ? window : 0;

    public EActivityShowType IsNormalActivity(EActivityType eType) => eType == EAT_Holiday ? EActivityShowType.EAST_None
        : _events.Contains(eType) ? EActivityShowType.EAST_HuoDong
        : EActivityShowType.EAST_ZhengTao;

    /// <summary>The open ones, placed as the server's list says.</summary>
    public int GetActivityCount(EActivityShowType eType) =>
        (Listed ?? []).Where(entry => IsNormalActivity((EActivityType)entry.iType) == eType && IsActivtiyOpen(entry.iID))
            .DistinctBy(static entry => entry.iID).Count();

    /// <summary>In their order, placed as the table says. An expedition that is yet to open is listed only on its day.</summary>
    public List<int> GetActivityByShowType(EActivityShowType eType) => eType == EActivityShowType.EAST_ZhengTao
        ? m_iOpendActivity.FindAll(id => ShowTypeOf(id) == eType && GetAcivity(id) is { } activity && IsOfToday(activity))
        : m_iOpendActivity.FindAll(id => ShowTypeOf(id) == EActivityShowType.EAST_HuoDong);

    /// <summary>A copy of the server's list, the highest rank first.</summary>
    public List<ActivityInfoData> GetActivityInfoData() =>
        [.. (Listed ?? []).OrderByDescending(static entry => Row(entry.iID)?.nSortID ?? 0)];

    /// <summary>It opens a number of days after the server does.</summary>
    public bool IsNewServerActivity(int id) => Row(id)?.strOpenTime.Split('_') is [var first, _, ..] && first == "1";

    public bool IsNotShowActivity(int id) =>
        CSVMiscConfig.Instance().GetItem("UnSignedActID".ToFNV1a32S())?.strConfig is { Length: > 0 } hidden
            && hidden.Split('|')
                .Any(entry => (int.TryParse(entry, CultureInfo.InvariantCulture, out var number) ? number : 0) == id);

    public bool IsActivitySmritiOpen() =>
        m_iOpendActivity.Exists(id => GetActivityTypeByID(id) == EAT_Smriti && IsActivtiyOpen(id));

    public void GetSmiritiDiscountFromActivity()
    {
        m_fSmiritiDiscount = 1;
        if (IsActivitySmritiOpen()
            && GetActivityInfoData().Where(static entry => entry.iType == (int)EAT_Smriti).Select(static entry => Row(entry.iID))
                .OfType<CSVActivity.Item>().FirstOrDefault()
                is { nParam1: > 0 and var divisor })
        {
            m_fSmiritiDiscount = 1f / divisor;
        }
    }

    public float GetSmiritiDiscount() => IsActivitySmritiOpen() ? m_fSmiritiDiscount : 1;

    /// <summary>The points of a group, or what else is counted under a number.</summary>
    public int GetActivityAccumulationAmount(int nSubType) =>
        Accumulated?.Find(record => Row(record.iActivityId)?.nParam11 == nSubType)?.iAccumulationAmount ?? 0;

    public ActivityPlayerData? GetPlayerDataById(int nId) =>
        PlayerData.Instance().GetDataObject<ActivityAsset>(DataTypeIndex.DTI_ActivityAsset)
            ?.kActivityAsset?.Find(record => record.iID == nId);

    public AccumulationActivityPlayerData? GetAccumulationActivityPlayerDataById(int nId) =>
        Accumulated?.Find(record => record.iActivityId == nId);

    /// <summary>While purchases are shut, the server lists none of their events.</summary>
    public bool SellsDiamonds() => Array.Exists(GetActivityCfgByType(EAT_NormalRechargeBack), row => IsActivtiyOpen(row.id));

    /// <summary>The last one listed, open or not.</summary>
    public CSVActivity.Item? GetJiuyanActivity() =>
        m_iOpendActivity.FindLast(id => GetActivityTypeByID(id) == EAT_Jiuyan) is not 0 and var id ? Row(id) : null;

    public SYSAcivityBase?[] GetRecruitActivityDatas() =>
        [.. GetActivityCfgByType(EAT_FALottery).Select(row => GetAcivity(row.id))];

    public SYSFALottery? GetCurrentRecruitActivityData() =>
        DrawOf(Array.Find(GetActivityCfgByType(EAT_FALottery), row => row.nParam5 != WorldHeroBag && IsActivtiyOpen(row.id)));

    /// <summary>Open or not.</summary>
    public SYSFALottery? GetCurrentWorldHeroActivityData() => DrawOf(GetActivityCfgByType(EAT_FALotteryPlus).FirstOrDefault()
        ?? Array.Find(GetActivityCfgByType(EAT_FALottery), static row => row.nParam5 == WorldHeroBag));

    public int GetActMajorCount() => CSVActivityMajor.Instance().m_kItems.Count;

    public CSVActivityStageReward.Item[] GetActivityStateRewards(int nGroup) =>
        [.. CSVActivityStageReward.Instance().OfGroup(nGroup)];

    public void SetMainCityEventBlessingCount(int nActivityId, int nCount) => m_KDicBlessingCount[nActivityId] = nCount;

    public int GetMainCityEventBlessingCount(int nActivityId) => m_KDicBlessingCount.GetValueOrDefault(nActivityId);

    /// <summary>What is left of it, rounded up to the minute.</summary>
    public string GetActivityLastTime(int nId)
    {
        if (Row(nId)?.strDefaultTimeDes is { Length: > 0 } written)
        {
            return written;
        }

        if (GetAcivity(nId) is not { } activity || activity is { m_nNextOpenTime: 0, m_nNextCloseTime: 0 })
        {
            return "";
        }

        var seconds = Math.Max(0, activity.m_nNextCloseTime - (long)UT_TimeSystem.Instance().GetServerTime());
        var left = TimeSpan.FromMinutes(Math.Ceiling(seconds / 60.0));
        return left.Days > 0 ? ConstString.LanFormat("UI_ACTIVITY_OVER_DAY", left.Days)
            : left.Hours > 0 ? ConstString.LanFormat("UI_ACTIVITY_OVER_HOUR", left.Hours, left.Minutes)
            : ConstString.LanFormat("UI_ACTIVITY_OVER_MIN", left.Minutes);
    }

    public string GetActivityNotice(int nId) => Row(nId) switch
    {
        {
            nType: (int)EAT_FriendInvite or (int)EAT_ExtraReward or (int)EAT_Challenge or (int)EAT_ResProduce
            or (int)EAT_FacebookInviteFriend
        }
            or { nType: (int)EAT_Accumulation, nParam2: 2 or 3 or 4 or 5 or 10 or 11 } => ConstString.Lan("UI_ActivityNotice08"),
        _ => "",
    };

    public string GetActivityRewardNotice(int nId) => Row(nId) is not { nType: (int)EAT_Accumulation } row ? ""
        : row.nParam1 == Accumulation.Repeated ? ConstString.Lan("UI_ActivityNotice10")
        : Accumulation.IsChoice(nId, 0) ? ConstString.Lan("UI_ActivityNotice11")
        : "";

    private static List<AccumulationActivityPlayerData>? Accumulated =>
        PlayerData.Instance().GetDataObject<AccumulationActivityAsset>(DataTypeIndex.DTI_AccumulationActivityAsset)
            ?.kAccumulationActivityAsset;

    private static CSVActivity.Item? Row(int id) => CSVActivity.Instance().GetItem(id);

    private static bool IsOfToday(SYSAcivityBase activity) => activity.m_nNextOpenTime == 0
        ? activity.m_nNextCloseTime != 0
        : SYSInfoSystem.Instance().GetSubtracDay(activity.m_nNextOpenTime, (long)UT_TimeSystem.Instance().GetServerTime()) == 0;

    private EActivityShowType? ShowTypeOf(int id) => Row(id) is { } row ? IsNormalActivity((EActivityType)row.nType) : null;

    private SYSFALottery? DrawOf(CSVActivity.Item? row) => row is null ? null : GetAcivity(row.id) as SYSFALottery;
}
