using System.Globalization;
using Shared;

namespace Client;

/// <summary>Whether the player has enough, has room, and where more comes from.</summary>
public partial class SYSInfoSystem
{
    public const int MAX_RES_GAIN_MEYHOD_COUNT = 5;

    /// <summary>What is short, or nothing.</summary>
    public string CheckResource(int nNeedNum, ERewardType eType, int nParam1) =>
        bBuyWithoutCheckOfClient || GetResourceNum(eType, nParam1) >= nNeedNum
            ? ""
            : ConstString.LanFormat("UI_ResourceNotEnough", GetResourceName(eType, nParam1, 0, 0));

    public string CheckResource(string strParam)
    {
        var (kind, parameters, count) = RewardText.Read(strParam);
        return CheckResource(count, kind, parameters.FirstOrDefault());
    }

    /// <summary>For a price as "type|thing|count".</summary>
    public bool IsResourceEnough(string? strCost)
    {
        if (strCost is null)
        {
            return false;
        }

        if (strCost.Split('|') is not [var kind, var thing, var count])
        {
            DebugEx.LogError("strCost must include type, subtype, cost count!!!");
            return false;
        }

        return GetResourceNum((ERewardType)Number(kind), Number(thing)) >= Number(count);

        static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }

    public bool IsEnoughResourceCount(int nNeedCount, ERewardType eType, int nSubType, bool showTip)
    {
        if (CheckResource(nNeedCount, eType, nSubType) is not { Length: > 0 } shortage)
        {
            return true;
        }

        AddUIMessageNotice(shortage, showTip, MessageBoxType.Normal);
        return false;
    }

    /// <summary>Held and needed, as price labels show them.</summary>
    public string GetNeedResourceNumStringFromat(int nNeedCount, ERewardType eType, int nParam1)
    {
        if (nNeedCount == 0)
        {
            return "0";
        }

        var held = GetResourceNum(eType, nParam1);
        return ConstString.LanFormat("UI_CardOperation_Notice6",
            SetColor(StringHelper.NumberShorthand(held), held < nNeedCount ? ETextColor.ETC_Red : ETextColor.ETC_Green),
            nNeedCount);
    }

    public string GetResourceNumDesc(string strReward)
    {
        var (kind, parameters, count) = RewardText.Read(strReward);
        return ConstString.LanFormat("ResourceNumDesc", GetResourceName(kind, parameters.FirstOrDefault(), 0, 0), count);
    }

    /// <summary>Tells the player when there is no room.</summary>
    public bool CheckResourceSpace(ERewardType eRewardType, int nTestCount) => eRewardType switch
    {
        ERewardType.RT_Rune => SYSRuneSystem.Instance().CheckCeiling(),
        ERewardType.RT_Weapon => HasRoom(SYSMagicWeapon.Instance().GetMagicWeaponList().Count, nTestCount,
            GetBagLimit(EExpandType.EET_WEAPON), "WeaponFull"),
        ERewardType.RT_Card => HasRoom(SYSCardSystem.Instance().GetAllCardGuid().Count, nTestCount, SYSCardSystem.MAX_CARD_COUNT,
            "CardCopiesFull"),
        _ => true,
    };

    public bool IsResCanBuyInShop(ERewardType eType, int nSubType) =>
        SYSShopSystem.Instance().GetShopCSVItemByRewardType(eType, nSubType) is not null;

    /// <summary>The player holds something whose time is over.</summary>
    public bool HaseExpiredRes() => CSVResourceExpire.Instance().m_kItems.Values.Any(row =>
        (ExpiryOf(row) is not { } end || UT_TimeSystem.Instance().GetServerTime() > end)
        && GetResourceNum((ERewardType)row.arrResourceType[0], row.arrResourceType[1]) >= 1);

    /// <summary>When a resource expires; 0 for never.</summary>
    public ulong GetResLimitEndTime(int iResClass, int iResType) => CSVResourceExpire.Instance().m_kItems.Values
        .Where(row => row.arrResourceType[0] == iResClass && row.arrResourceType[1] == iResType).Select(ExpiryOf)
        .FirstOrDefault(end => end is not null) ?? 0;

    public List<TipData> GetResSourceList(int nType, int nSubType) => GetResSourceList((ERewardType)nType, nSubType);

    /// <summary>Ways to come by a resource, the open ones first.</summary>
    public List<TipData> GetResSourceList(ERewardType eType, int nSubType)
    {
        var thing = eType switch
        {
            ERewardType.RT_Card => 0,
            ERewardType.RG_TIANMIN_PIECE when nSubType > 0 => 1,
            _ => nSubType,
        };
        var sources = GetCSVResourcesItem((int)eType, thing)?.sourceIds ?? [];
        return [.. sources.Take(MAX_RES_GAIN_MEYHOD_COUNT).TakeWhile(id => id != 0).Select(SourceTip).OfType<TipData>()
            .Where(tip => nSubType <= 0 || Sells(tip, eType, nSubType))
            .Select(tip => AsOffered(tip, eType, nSubType))
            .OrderBy(tip => !tip.bLimitSysOpened).ThenBy(tip => tip.nSourceId)];
    }

    /// <summary>The fate pieces held, most first, with the card that each belongs to.</summary>
    public List<(int Id, int Count)> GetDisanxiPieceData() => HeldPieces(ERewardType.RG_REBEL_FATE_PIECE);

    public List<(int Id, int Count)> GetChaoFanPieceData() => HeldPieces(ERewardType.RG_TIANMIN_PIECE);

    /// <summary>The things of a kind that are held, most first.</summary>
    public List<(int Id, int Count)> HeldPieces(ERewardType kind)
    {
        List<(int Id, int Count)> pieces = [.. GetRewResourceGroup(kind).m_arr_value_list.Where(pair => pair.m_value > 0)
            .Select(pair => (pair.m_key, pair.m_value))];
        pieces.Sort(MaterialItemSortedFunc);
        return pieces;
    }

    public int MaterialItemSortedFunc((int Id, int Count) a, (int Id, int Count) b) =>
        (-a.Count, a.Id).CompareTo((-b.Count, b.Id));

    private static bool HasRoom(int held, int more, int limit, string full)
    {
        if (held + more < limit)
        {
            return true;
        }

        UIManager.Instance().ShowMessageUI(more == 1 ? ConstString.Lan(full) : ConstString.LanFormat("Bag_Places", more),
            MessageBoxType.Normal);
        return false;
    }

    private ulong? ExpiryOf(CSVResourceExpire.Item row) =>
        row.arrExpireatTime is [not 0 and var year, var month, var day, var hour, var minute, var second]
            ? GetDateTimeAtServerTimeZone(new DateTime(year, month, day, hour, minute, second))
            : null;

    /// <summary>A row of the resource table may stand for many things, and a market have only some of them.</summary>
    private static bool Sells(TipData source, ERewardType kind, int thing) =>
        kind == ERewardType.RT_Card ? IsOath(thing) == (source.uiType == FULLSCREENUI.UI_BOSS_CHALLENGE)
        : source.uiType is not (FULLSCREENUI.UI_SMarket or FULLSCREENUI.UI_TrainingBookStore)
        || CSVSMarket.Goods(source.nParam1).Any(goods => goods.nItemClass == (int)kind && goods.Thing == thing);

    // Made of the tokens that the challenges give, while generals come from everywhere else.
    private static bool IsOath(int card) => CSVCard.Instance().GetItem(card)?.nType == (int)ECardType.CT_Res;

    /// <summary>A shop may be open and still keep some things for those who have come further.</summary>
    private TipData AsOffered(TipData shop, ERewardType kind, int thing)
    {
        var goods = (shop.uiType switch
        {
            FULLSCREENUI.UI_SHOP => CSVShop.Instance().m_kItems.Values
                .Where(row => row.nType == (int)kind && (thing <= 0 || row.nSubType == thing))
                .Select(static row => (Power: row.nLimitPower, IsOffered: UIStore.Offers(row))),
            FULLSCREENUI.UI_SMarket => CSVSMarket.Goods(shop.nParam1)
                .Where(row => row.nItemClass == (int)kind && (thing <= 0 || row.Thing == thing))
                .Select(row => (Power: row.nNeedZhanli, IsOffered: GetMaxZhanli() >= row.nNeedZhanli)),
            _ => [],
        }).ToList();
        if (shop.bLimitSysOpened && goods.Count > 0 && !goods.Exists(static good => good.IsOffered))
        {
            shop.bLimitSysOpened = false;
            shop.nLimitSys = 0;
            shop.strDesc = ConstString.LanFormat("UI_SystemNotOpen02", goods.Min(static good => good.Power));
        }

        return shop;
    }

    private TipData? SourceTip(int id)
    {
        if (CSVCommonResSource.Instance().GetItem(id) is not { } source)
        {
            DebugEx.LogError($"Error Id in CSVCommonResSource: {id}");
            return null;
        }

        var window = source.nGainUI[0] == 0 ? FULLSCREENUI.UI_NONE : (FULLSCREENUI)source.nGainUI[0];
        return new TipData
        {
            nSourceId = id,
            strName = source.strGainUITitle,
            strDesc = source.strGainUIDesc,
            strIcon = source.strGainUIIcon,
            nLimitSys = source.nGainSys,
            bLimitSysOpened = (source.nGainSys == 0 || IsOpened(source.nGainSys, false)) && IsThere(window, source.nGainUI[1], source.nGainUI[2]),
            uiType = window,
            uiTypeIndex = (int)window,
            nParam1 = source.nGainUI[1],
            nParam2 = source.nGainUI[2],
        };
    }

    /// <summary>Some pages come and go with an activity, and on others it is one of many things to do.</summary>
    private static bool IsThere(FULLSCREENUI window, int page, int expedition) => window switch
    {
        FULLSCREENUI.UI_Play_Daily when expedition != 0 => SYSActivitySystem.Instance().IsActivtiyOpen(expedition),
        FULLSCREENUI.UI_CARD_SHOP => UICardShop.IsListed((ECardShopType)page),
        FULLSCREENUI.UI_SMarket => CSVSMarket.Instance().GetItem(page) is not { activityIDTime: not 0 and var activity }
            || SYSActivitySystem.Instance().IsActivtiyOpen(activity),
        _ => true,
    };
}
