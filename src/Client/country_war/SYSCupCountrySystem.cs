using System.Numerics;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The country war as the server tells it. Screens read it here, hear of changes through the event hub, and send the
/// player's orders from here.
/// </summary>
public partial class SYSCupCountrySystem : Singleton<SYSCupCountrySystem>
{
    /// <summary>The country of the robbers.</summary>
    public const int CC_FACTION_SHANZEI = 99;

    public const int CC_PLAYER_FACTION_MAX = 100;
    public const int CC_FACTION_TUZHU_BEGIN = 103;

    public const int BINGLI_RANGE = CountryWarRules.LeastTroopsStep;

    /// <summary>The team buffs that bring more troops, and that let a team go at once.</summary>
    public const int E_TB_BINGLI = 2;
    public const int E_TB_GO_NOW = 3;

    /// <summary>Of a ride between the country's own cities, in units of the map a second.</summary>
    public const float CC_MOVE_SPEED = 20;

    public static double ZG_REWARD_RETIO = 2;

    /// <summary>Seconds of the way to a robbers' camp.</summary>
    public static int MoveRobberCost;

    /// <summary>A snapshot has come or the map stands; until then most news is dropped.</summary>
    public bool m_initOver;

    /// <summary>The player rides to another city.</summary>
    public bool m_kCannotMoveOrFight;

    /// <summary>The map is opened again, without its first flight.</summary>
    public bool m_kReEnter;

    /// <summary>Where the cities stand, by their ids. The map scene fills it.</summary>
    public Dictionary<int, Vector3>? m_kCityBuildingList;

    public Vector3 m_kCameraPosition;

    /// <summary>The player rides to a city in order to fortify it.</summary>
    public bool m_kZhuChengFlag;
    public int m_kZhuChengCityID;

    public float m_cameraMoveTime = 0.5f;
    public CCPlayer? m_MyInfo;
    public Dictionary<int, CCCity> m_CitysDict = [];
    public Dictionary<int, CCMoveTeam> m_MoveTeamDict = [];
    public List<CCMoveTeamPath> m_MoveTeamPathList = [];
    public int m_BuyBlCostLc;
    public int[] m_GiftRes = new int[3];
    public int[] m_BuyResCost = [0];
    public int[] m_ShanzeiPeriod = [];
    public int m_CcSeasonID;
    public CCFinalRewardInfo? m_rewardInfo;

    /// <summary>The cities that raise the merit at the season's end.</summary>
    public List<uint>? m_lCityIds = [];

    public readonly string?[] m_buffDescription = new string?[4];
    public int m_winFaction;

    /// <summary>The fewest troops with which somebody can join the player's next team; -1 until he first creates one.</summary>
    public int m_nCreateTeamMinBingli = -1;

    public CCPrebattleData? m_kPrebattleData;
    public readonly PathHelper m_pathHelper = new();
    public CCBattleData? m_battleData;

    public SCTopList? m_toplist;
    public int m_topDirtyFlag;
    public List<CCPlaybackItem>? m_lSituationChanges;

    /// <summary>In groups of three: a row of CSVCupCountryEvent, its state, and 1 for a reward to take.</summary>
    public List<int>? m_focusEventInfo = [];
    public List<uint>? m_nowFocusEventCityList = [];
    public DateTime m_kFocusEventCloseTime;
    public CSVCupCountryConf.Item? m_cupcountryConf;
    public readonly CupCountryData m_countryData = new();
    public DateTime m_initDateTime;

    /// <summary>Who has destroyed the player's country.</summary>
    public string KillerName = "";

    public bool m_bEventZhangongDoubled;
    public CCGuildFlags? m_kGuildFlags;
    public CCAutoBuyBingli? m_kAutoBingliData;
    public CCSelfBRecordList? m_kBattleRecord;
    public List<CCRaoxiInfo>? m_kListRaoxi = [];
    public GameEvent? kHarassingEvent;
    public SCPvPInfo? m_kCupCountryPVPInfo;
    public bool m_bEnterPvP;
    public int m_nHarassingCity;
    public CCFactionInfo? m_kCCFactionInfo;
    public CCDailyEventMessage? m_kCCDailyEventMessage;
    public CCFactionSamepleInfoList? kCCFactionSamepleInfoList;

    /// <summary>The king's orders that the player had followed before the siege that he sees.</summary>
    public int m_nKingWillCount;

    /// <summary>How many of each engine he had before it.</summary>
    public List<int>? m_enginesBefore;

    /// <summary>His office and his king, as far as the player knows.</summary>
    public int m_nToldOffice;
    public int m_nToldKing;

    /// <summary>What a candidate for king has written last.</summary>
    public string m_kSpeech = "";

    public int _goTarSelfCity;

    public void Init()
    {
        ListenToMap();
        ListenToPlayer();
        ListenToAffairs();
        if (GetCupCountryConf() is not { } rules)
        {
            DebugEx.LogError("CSVCupCountryConf表的resourcePeriod列为空");
            return;
        }

        var watch = CountryWarRules.NightWatch.Of(rules);
        (protectStartTime, protectLastTime, secondDaySpam) = (watch.Start, watch.Length, watch.NextDay);
        (m_BuyBlCostLc, m_GiftRes, m_BuyResCost) = (rules.nBuyBlCostLc, rules.arrBuyResAdd, rules.arrBuyResCost);
        (ZG_REWARD_RETIO, MoveRobberCost, m_ShanzeiPeriod) = (rules.dZGRewardRetio, rules.nMoveShanzeiCost, rules.nShanzeiPeriod);
    }

    /// <summary>The rules of this region.</summary>
    public CSVCupCountryConf.Item? GetCupCountryConf() => m_cupcountryConf ??= FindRules();

    private static CSVCupCountryConf.Item? FindRules() =>
        CSVCupCountryConf.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0));

    /// <summary>The answer to a request, or news of its kind.</summary>
    public static ProtocolType getServerToClientProtocolType(ProtocolType id) => id + 3;

    private static void Hear<T>(ProtocolType about, Action<T> hear) where T : class =>
        Listen(getServerToClientProtocolType(about), hear);

    private static void Order(ProtocolType id, params int[] numbers) =>
        Send(new GameEvent { intparam = numbers.Length > 0 ? [.. numbers] : null }, id);

    /// <summary>Holds the screen until the answer, or for three seconds.</summary>
    private static void OrderAndWait(ProtocolType id, params int[] numbers)
    {
        Order(id, numbers);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)getServerToClientProtocolType(id), 0.5f, 3);
    }

    private static void Tell(string key) => SYSInfoSystem.Toast(ConstString.Lan(key));
}
