using Shared;

namespace Client;

/// <summary>Localized names that are picked by a code.</summary>
public static partial class UTF8String
{
    public static readonly List<string> ms_arrStrMiliName = [];
    public static readonly List<string> ms_StrMiliName = [];
    public static readonly List<string> ms_arrCardQuality = [];
    public static readonly List<string> ms_arrFilterQuality = [];

    public static readonly List<string> TechFirstDesc = [];
    public static readonly List<string> ms_strSacrAdvLevel = [];
    public static readonly List<string> ms_strAdvLevel = [];
    public static readonly List<string> ms_strSacrQuality = [];
    public static readonly List<string> ms_arrCountryName = [];
    public static readonly List<string> ms_arrAdvancedName = [];
    public static readonly List<string> m_kChatType = [];
    public static readonly List<string> m_kCharacterNameError = [];

    private static readonly int[] _upgradeLimits = [10, 20, 30, 40, 50, 55, 60, 65, 70, 75, 80, 85, 90, 95];

    private static readonly Dictionary<int, string> _countries = new()
    {
        [1] = "CountryNameWei",
        [2] = "CountryNameShu",
        [3] = "CountryNameWu",
        [4] = "CountryNameQun",
        [99] = "UI_CupCountry_Notice107",
    };

    private static readonly string[] _itemSources =
    [
        "GetItemDescResProduce", "GetItemDescDecompose", "GetItemDescLevelByCardSoul", "GetItemDescLevelByWarrior",
        "GetItemDescLottery", "GetItemDescChallenge", "GetItemDescHero", "GetItemDescMall",
    ];

    private static readonly string[][] _battleAdvice =
    [
        ["GetBtnLblDescCardSoul"], ["GetBtnLblDescTechPower"], ["GetBtnLblDescFreeCard"],
        ["GetBtnLblDescRetinue"], ["GetBtnLblDescWarrior"], ["GetBtnLblDescStrategy1", "GetBtnLblDescStrategy2"],
    ];

    private static readonly (string Key, string Color)[] _netStates =
    [
        ("NetGood", "[00ff00]"), ("NetNormal", "[00ffff]"), ("NetBad", "[ff0000]"), ("NetMantainance", "[ff0000]"),
    ];

    private static readonly Dictionary<EBroadcastType, string> _broadcasts = new()
    {
        [EBroadcastType.EB_Challenge] = "BroadcastFormatterChallenge",
        [EBroadcastType.EB_Level] = "BroadcastFormatterLevel",
        [EBroadcastType.EB_ZhanLi] = "BroadcastFormatterZhanLi",
        [EBroadcastType.EB_ResProduct_Open] = "BroadcastFormatterResProduct_Open",
        [EBroadcastType.EB_ResProduct_LevelUp] = "BroadcastFormatterResProduct_LevelUp",
        [EBroadcastType.EB_ResProduct_Plunder_Win] = "BroadcastFormatterResProduct_Plunder_Win",
    };

    static UTF8String()
    {
        FillNames();
        if (!ConstString.Initialized)
        {
            DebugEx.LogError("ConstString must be initialized before UTF8String is used");
        }
    }

    public static void Initialise()
    {
        Fill(ms_arrStrMiliName, "MilitaryTypeSpear", "MilitaryTypeBow", "MilitaryTypeCavalry");
        Fill(ms_StrMiliName, "MilitaryName1", "MilitaryName2", "MilitaryName3");
        Fill(ms_arrCardQuality, "CardQualityWhite", "CardQualityBlack", "CardQualitySilver", "CardQualityGold",
            "CardQualityDiamond", "CardQualityShiningStar");
        Fill(ms_arrFilterQuality, "FilterQualityWhite", "FilterQualityBlack", "FilterQualitySliver", "FilterQualityGold",
            "FilterQualityDiamond", "FilterQualityStarTelecom");
        FillNames();
    }

    public static string GetAdvancedErrorDesc(int nAdvLevel) =>
        nAdvLevel is 2 or 3
            ? Format($"AdvancedErrorDescLevel{nAdvLevel}", (nAdvLevel - 1) * CardPrices.LevelsPerAdvance)
            : "";

    public static string GetUpgradeLimitDesc(int nLimitLevel)
    {
        int step = Array.IndexOf(_upgradeLimits, nLimitLevel);
        return L($"UpgradeLimitDesc{(nLimitLevel <= 9 ? 0 : step < 0 ? _upgradeLimits.Length + 1 : step + 1)}");
    }

    public static string GetCountryName(int nNation) => _countries.TryGetValue(nNation, out string? key) ? L(key) : "";

    public static string GetSpAtkName(int nSpAtkType) => nSpAtkType is >= 1 and <= 5 ? L($"ATKName{nSpAtkType}") : "";

    public static string GetItemDesc(EResItemType eType) => _itemSources.ElementAtOrDefault((int)eType) is { } key ? L(key) : "";

    public static string BroadcastFormatter(EBroadcastType eType) =>
        L(_broadcasts.GetValueOrDefault(eType, "BroadcastFormatterError"));

    public static string GetNetState(int nState)
    {
        if (nState < 0 || nState >= _netStates.Length)
        {
            return "";
        }

        (string key, string color) = _netStates[nState];
        return UT_UIHelper.AddColor(L(key), color, false);
    }

    public static List<string> GetBtnLblDesc(EBattleGuideType eGuideType) =>
        _battleAdvice.ElementAtOrDefault((int)eGuideType) is { } keys ? Texts(keys) : [""];

    public static string GetCupCountryOfficerName(ECCOfficer eOfficer) =>
        CSVCupCountryOffice.Instance().GetItem((int)eOfficer)?.strOfficeTitle ?? "";

    public static string GetRankDesc(int nRankType) => CSVTopList.Instance().GetItem(nRankType)?.strName ?? "";

    public static string GetAssetAddTitle(int iIndex)
    {
        if (SYSInfoSystem.Instance().GetSourceTypeItem(iIndex) is { } source)
        {
            return source.strName;
        }

        SYSInfoSystem.Instance().ShowDebugInfo($"not find rewardsourcetype {iIndex}");
        return L("AssetAddTitle1");
    }

    /// <summary>These are also filled on first use, in case that comes before <see cref="Initialise"/>.</summary>
    private static void FillNames()
    {
        Fill(TechFirstDesc, "DamageTypeSpear", "DamageTypeBow", "DamageTypeCavalry");
        Fill(ms_strSacrAdvLevel, "AdvancedLevelReal", "AdvancedLevelGhost", "AdvancedLevelGod");
        ms_strSacrAdvLevel.Insert(0, "");
        Fill(ms_strAdvLevel, "LevelReal", "LevelGhost", "LevelGod");
        Fill(ms_strSacrQuality, "QualityWhiteColour", "QualityBlackColour", "QualitySliverColour", "QualityGoldColour",
            "QualityDiamondColour");
        Fill(ms_arrCountryName, "CountryName1", "CountryName2", "CountryName3", "CountryName4");
        Fill(ms_arrAdvancedName, "CardBrowse_Pu", "CardBrowse_Zhen", "CardBrowse_Gui", "CardBrowse_Shen");
        Fill(m_kChatType, "ChatType1", "ChatType2");
        Fill(m_kCharacterNameError, "CharacterNameError1", "CharacterNameError2", "CharacterNameError3");
    }

    private static string L(string key) => ConstString.Lan(key, true);

    private static List<string> Texts(params string[] keys) => [.. keys.Select(L)];

    private static void Fill(List<string> list, params string[] keys)
    {
        list.Clear();
        list.AddRange(keys.Select(L));
    }
}
