using System.Globalization;
using Shared;
using static Shared.EActivityType;
using static Client.ECardLotteryType;

namespace Client;

/// <summary>Which draws there are, what they cost and what they can give.</summary>
public partial class SYSLotteryCard
{
    private const int NoConcern = -1;

    /// <summary>The kinds of activities that make a draw worth more.</summary>
    public readonly List<EActivityType> m_lActivityType =
        [EAT_ExtraReward, EAT_Accumulation, EAT_MagicWeaponLottery, EAT_RuneLottery];

    private readonly Dictionary<int, float> kLotteryCardPhotoRatio = [];
    private readonly Dictionary<int, int> kLotteryCardGroupRate = [];

    private static SYSActivitySystem Activities => SYSActivitySystem.Instance();

    public List<ECardLotteryType> GetCardLotteryTypes(ECardShopType eType) => eType switch
    {
        ECardShopType.EST_NormalCard => [CLT_Normal, CLT_RMB],
        ECardShopType.EST_ValuableCard => [CLT_Wei, CLT_Shu, CLT_Wu, CLT_Qun],
        ECardShopType.EST_Weapon => [CLT_Weapon],
        ECardShopType.EST_Border => [CLT_Border],
        ECardShopType.EST_Rune => [CLT_Rune],
        ECardShopType.EST_LuckyBag when SYSLuckyBag.Instance().IsAnyLuckyBagOpen() => [.. OpenLuckyBags()],
        _ => [],
    };

    /// <summary>The pages with a draw that takes nothing but what earlier ones have brought.</summary>
    public static IEnumerable<ECardShopType> FreePages =>
        [ECardShopType.EST_NormalCard, ECardShopType.EST_GodValue, ECardShopType.EST_GodTicket];

    /// <summary>Those with a dot in the shop's own column: what their draws take serves nothing else, and comes seldom.</summary>
    public static IEnumerable<ECardShopType> CallingPages =>
    [
        .. FreePages, ECardShopType.EST_Divination, ECardShopType.EST_Recruit, ECardShopType.EST_WorldHero,
        ECardShopType.EST_Border, ECardShopType.EST_Treasure,
    ];

    public bool HasFreeDraw(ECardShopType page) => SYSInfoSystem.Instance() is var info && page switch
    {
        ECardShopType.EST_NormalCard => info.GetFreeLotteryCount() > 0,
        ECardShopType.EST_GodValue => info.GetGodLotteryValue() >= GetLotteryCost(ECardLotteryType.CLT_GOD),
        ECardShopType.EST_GodTicket => info.GetGodTicketValue() >= GetLotteryCost(ECardLotteryType.CLT_GodTicket),
        ECardShopType.EST_Divination => SYSShopSystem.Instance().DTodayFreeTimes > 0,
        ECardShopType.EST_Recruit => DrawSteps.Holds(1, ERewardType.RG_ACTIVITY_LIMIT, DrawGoods.RecruitTicket),
        ECardShopType.EST_WorldHero => DrawSteps.Holds(1, ERewardType.RG_ACTIVITY_LIMIT, DrawGoods.HeroTicket),
        ECardShopType.EST_Border => DrawSteps.Holds(1, ERewardType.RG_REBEL_FATE_RESOUCE, DrawGoods.BorderPass),
        ECardShopType.EST_Treasure => DrawSteps.Holds(1, ERewardType.RG_NORMAL, DrawGoods.TreasureCoin),
        _ => false,
    };

    public bool IsShopTypeInActivity(ECardShopType eType) =>
        GetCardLotteryTypes(eType).Exists(type => OpenActivityIdsFilter(type, m_lActivityType).Count > 0);

    /// <summary>
    /// The open activities of these kinds that concern a draw; for those that change its pool, the pools. The list also names
    /// those that open with more power: the server doesn't count their draws, nor change the pool.
    /// </summary>
    public List<int> OpenActivityIdsFilter(ECardLotteryType eLotType, List<EActivityType> kinds) =>
    [
        .. from id in Activities.GetOpenActivity()
           let activity = Activities.GetAcivity(id)
           where activity?.IsOpen() == true && kinds.Contains((EActivityType)activity.m_iAcivityType)
           from found in Concerns(activity, eLotType)
           select found,
    ];

    public int GetLotteryIdByType(ECardLotteryType eLotType, List<EActivityType> kinds) =>
        OpenActivityIdsFilter(eLotType, kinds).FirstOrDefault((int)eLotType);

    public int GetAccunmuActConcernType(ECardLotteryType eLotType) => eLotType switch
    {
        CLT_RMB => (int)CONCERNTYPE.CONCERN_TYPE_MONEY_LOTTERY,
        >= CLT_Wei and <= CLT_Qun => (int)CONCERNTYPE.CONCERN_TYPE_COUNTRY_LOTTERY,
        CLT_Weapon => (int)CONCERNTYPE.CONCERN_TYPE_MWEAPON_LOTTERY,
        CLT_Border => (int)CONCERNTYPE.CONCERN_TYPE_RFRES_LOTTERY,
        CLT_Rune => (int)CONCERNTYPE.CONCERN_TYPE_RUNE_LOTTERY,
        >= CLT_Lucky_Begin and <= CLT_Lucky_End => (int)CONCERNTYPE.CONCERN_TYPE_LUCKY_BAG,
        _ => NoConcern,
    };

    /// <summary>The pool that a draw uses now.</summary>
    public CSVLotteryRateNew.Item? PoolOf(ECardLotteryType type) => CSVLotteryRateNew.Instance().GetItem(type switch
    {
        CLT_Sheet when Activities.OpenRow(EAT_LotterySheet) is { } sheet => sheet.nParam1,
        CLT_SheetSpecial when Activities.OpenRow(EAT_LotterySheet) is { } sheet => sheet.nParam2,
        CLT_Mixer when Activities.OpenRow(EAT_LotteryMixer) is { } mixer =>
            CSVMixerLottery.Instance().GetItem(mixer.nParam1)?.nLotteryType ?? 0,
        _ => GetLotteryIdByType(type, [EAT_LotteryCard]),
    });

    /// <summary>With the zeros of empty places; none at all for a draw without a pool.</summary>
    public List<int> GetLotteryGroupId(ECardLotteryType eLotType)
    {
        var pool = PoolOf(eLotType);
        SetLotteryCardPhotoRatio(pool?.id ?? 0);
        return pool is null ? [] : [.. DrawPools.Places(pool).Select(static place => place.Group)];
    }

    public List<int> GetLotteryGroupNewCsvIdList(ECardLotteryType eLotType) =>
        [.. MembersOf(eLotType).Select(static row => row.id).Distinct()];

    /// <summary>Draws that give things of all kinds list their generals, and those whose threads or stars they give.</summary>
    public List<int> GetLotteryCardList(ECardLotteryType eLotType)
    {
        var others = eLotType == CLT_Border ? GetLotteryBorderResDataList()
            : eLotType == CLT_WorldHero ? GetWorldHeroResDataList((int)CLT_WorldHero) : [];
        var generals = others.Where(static prize =>
            prize.eType is ERewardType.RT_Card or ERewardType.RG_REBEL_FATE_PIECE or ERewardType.RG_TIANMIN_PIECE);
        return [.. MembersOf(eLotType).Select(static row => row.nCardID)
            .Concat(generals.Select(static prize => prize.kParam[0])).Distinct()];
    }

    public int GetLotteryCardnAdvLevel(int eType, int nCardID) =>
        eType == (int)CLT_GodTicket ? MembersOf(CLT_GodTicket).FirstOrDefault(row => row.nCardID == nCardID)?.nAdvLevel ?? 0 : 0;

    /// <summary>The rate of each single general is for developers, who also hear of the faults of a pool.</summary>
    public void SetLotteryCardPhotoRatio(int nPoolId)
    {
        if (!SYSServerSystem.Instance().BeConnectLan)
        {
            return;
        }

        kLotteryCardPhotoRatio.Clear();
        kLotteryCardGroupRate.Clear();
        if (CSVLotteryRateNew.Instance().GetItem(nPoolId) is not { } pool)
        {
            return;
        }

        foreach (var (group, rate) in DrawPools.Places(pool))
        {
            Complain(group != 0 && !kLotteryCardGroupRate.TryAdd(group, rate), $"had same group_id {group}");
        }

        var sum = kLotteryCardGroupRate.Values.Sum();
        Complain(sum != DrawPools.Whole, $"total rate is {sum}");
        foreach (var (card, rate) in DrawPools.Shares(pool))
        {
            Complain(!kLotteryCardPhotoRatio.TryAdd(card.nCardID, rate), $"had same card_id {card.nCardID}");
        }

        void Complain(bool isWrong, string fault)
        {
            if (isWrong)
            {
                DebugEx.LogError($"CSVLotteryRateNew_ID {nPoolId} {fault}");
            }
        }
    }

    public string GetLotteryCardPhotoRatioByCardID(int nCardID) => kLotteryCardPhotoRatio.TryGetValue(nCardID, out var share)
        ? string.Create(CultureInfo.InvariantCulture, $"\n{MathF.Floor(share) * 0.01:#0.00}%")
        : "";

    /// <summary>The pool as the album shows it, the best first.</summary>
    public List<int> GetLotteryCardPhotoList(
        int eType, List<int> kSeries, List<int> kQuality, List<int> kMiliType, List<int> kGender, List<int> kCountry)
    {
        var cards = SYSCardSystem.Instance();
        var shown = cards.GetCardPhotoList(kSeries, kQuality, kMiliType, kGender, kCountry,
            GetLotteryCardList((ECardLotteryType)eType));
        shown.RemoveAll(static id => CSVCard.Instance().GetItem(id) is null);
        cards.SortListByQualityAndZhanli(shown);
        return shown;
    }

    /// <summary>What a single draw takes.</summary>
    public static Reward PriceOf(ECardLotteryType type) => type == CLT_Mixer
        ? CSVMixerLottery.Instance().GetItem(Activities.OpenRow(EAT_LotteryMixer)?.nParam1 ?? 0)?.Price ?? default
        : Reward.TryParse(type == CLT_Sheet
            ? Activities.OpenRow(EAT_LotterySheet)?.strParam2 ?? ""
            : CSVLotteryType.Instance().GetItem((int)type)?.strCost.Split(' ')[0] ?? "", out var price) ? price : default;

    public int GetLotteryCost(ECardLotteryType eLotType) => CSVLotteryType.Instance().GetItem((int)eLotType)?.nResCount ?? 0;

    public List<int> GetGodCardList() => [.. CellNumbers.All(CSVLotteryType.Instance().GetItem((int)CLT_GOD)?.strCardDesc ?? "")];

    public List<ResData> GetLotteryBorderResDataList() =>
        [.. CSVRebelfateLotteryList.Instance().m_kItems.Values.Select(static row =>
            One((ERewardType)row.nResType, row.nResSubType))];

    public List<ResData>? GetrecruitActivityResDataList(int eType)
    {
        var bag = eType == (int)CLT_WorldHero
            ? eType
            : Activities.GetActivityCfgByType(EAT_FALottery).FirstOrDefault()?.nParam5 ?? 0;
        return bag == 0 ? null : GetWorldHeroResDataList(bag);
    }

    public List<ResData> GetWorldHeroResDataList(int nEntry) =>
        [.. DrawPools.Bag(nEntry).Select(static prize => (prize.Reward.Kind, prize.Reward.Parameter)).Distinct()
            .Select(static kind => One(kind.Kind, kind.Parameter))];

    /// <summary>The chance of a reward in a bag, from 0 to 1. It sets no text.</summary>
    public float SetLabelCardNameText(int nEntry, ResData reward) =>
        DrawPools.Bag(nEntry).Find(prize => One(prize.Reward.Kind, prize.Reward.Parameter) is var offered
            && offered.eType == reward.eType && offered.kParam.Take(2).SequenceEqual(reward.kParam.Take(2)))?.Chance ?? 0;

    private static ResData One(ERewardType kind, int parameter) =>
        SYSInfoSystem.Instance().FormatReward((int)kind, parameter.ToString(CultureInfo.InvariantCulture), 1);

    private static IEnumerable<ECardLotteryType> OpenLuckyBags()
    {
        foreach (var bag in SYSLuckyBag.Instance().GetDicLuckyBagInfo().Values)
        {
            if (CLT_Lucky_Begin + bag.m_nId > CLT_Lucky_End)
            {
                SYSInfoSystem.Instance().ShowDebugInfo($"nLuckyId {bag.m_nId}should less than {CLT_Lucky_End - CLT_Lucky_Begin}");
            }
            else if (bag.isOpen)
            {
                yield return CLT_Lucky_Begin + bag.m_nId;
            }
        }
    }

    private IEnumerable<CSVLotteryGroupNew.Item> MembersOf(ECardLotteryType type) =>
        GetLotteryGroupId(type).SelectMany(DrawPools.Members);

    private IEnumerable<int> Concerns(SYSAcivityBase activity, ECardLotteryType type)
    {
        var id = activity.m_iAcivityID;
        return (activity, (EActivityType)activity.m_iAcivityType) switch
        {
            (SYSActivityExtraReward extra, _) when extra.GetLotTypeState((int)type) => [id],
            (SYSActivityAccumulation counted, _) when counted.GetActivityConcenrnType(id) == GetAccunmuActConcernType(type) =>
                [id],
            (_, EAT_LotteryCard) => DrawPools.NamedBy(CSVActivity.Instance().GetItem(id)!, (int)type),
            (_, EAT_MagicWeaponLottery) when type == CLT_Weapon => [id],
            (_, EAT_RuneLottery) when type == CLT_Rune => [id],
            _ => [],
        };
    }
}
