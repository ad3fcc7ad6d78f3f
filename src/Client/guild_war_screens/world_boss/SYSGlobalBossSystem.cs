using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>
/// The world boss as the server last told it: the cities, the reports, the ranking, and the player's battle orders and awards.
/// What it does to the towns stands beside this.
/// </summary>
public partial class SYSGlobalBossSystem : Singleton<SYSGlobalBossSystem>
{
    /// <summary>The city whose battle the player entered last; 0 for none.</summary>
    public int m_kAttackCityId;

    private const string Script = "system_globalboss_scene";
    private const uint ModeIsOpen = 1;

    private readonly Dictionary<int, GlobalBossCity> m_nAllCityInfo = [];
    private readonly Dictionary<int, uint> m_nAllCityAttackTime = [];
    private readonly List<string> m_nReportInfo = [];
    private readonly List<UIRankingItemFiller.UIData> m_nRankInfo = [];
    private readonly List<int> m_nZhanLingPrice = [];
    private readonly List<int> m_nGetRewardId = [];
    private string? m_nFirstReport;
    private string? m_nFirstReportTime;
    private bool _isExpected;
    private int m_nMySelfRank = -1;
    private int m_nZhanLingCount;
    private int m_nBuyZhanLingCount;
    private uint m_nFrontBuyZhanLingTime;
    private int m_nFightCount;
    private CSVGlobalBoss.Item? m_nCsvGlobalBoss;
    private bool m_nSysIsOpen;
    private bool m_nRequestReport = true;
    private bool m_nRequestReward = true;

    public Dictionary<int, GlobalBossCity> AllCityInfo => m_nAllCityInfo;

    public CSVGlobalBoss.Item? CsvGlobalBossItem => m_nCsvGlobalBoss ??= CSVGlobalBoss.Instance().Settings;

    public int ZhanLingCount => m_nZhanLingCount;

    public int MaxZhanling => CsvGlobalBossItem?.nMaxPhysicalPower ?? 0;

    /// <summary>Battle orders that one purchase brings.</summary>
    public int BuyOneceZhanlingCount => CsvGlobalBossItem?.nBuyPhysicalPowerCount ?? 0;

    /// <summary>Of each purchase of a day.</summary>
    public List<int> AllZhanLingPrice
    {
        get
        {
            if (m_nZhanLingPrice.Count == 0)
            {
                m_nZhanLingPrice.AddRange(CellNumbers.All(CsvGlobalBossItem?.nBuyPhysicalPower ?? ""));
            }

            return m_nZhanLingPrice;
        }
    }

    public int LeftBuyZhanLingCount => AllZhanLingPrice.Count - BuyZhanLingCount();

    public int CurrentZhanLingPrice => LeftBuyZhanLingCount < 1 ? 0 : AllZhanLingPrice[BuyZhanLingCount()];

    private static uint PlayerId => PlayerData.Instance().GetPlayerID();

    public void Init()
    {
        var dispatcher = MessageDispatcher.Instance();
        dispatcher.RegeditMsgFunc((int)ProtocolType.SSC_GLOBALBOSS_STATE, OnRecState);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SSC_GLOBALBOSS_SYSFEED, OnRecReport);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_GLOBALBOSS_RANKING, OnRecRankInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_GLOBALBOSS_SYSPPOWER, OnRecZhanlingInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SSC_GLOBALBOSS_CITYINFO, OnRecCityInfo);
        dispatcher.RegeditMsgFunc((int)ProtocolType.SC_GLOBALBOSS_REQREWARDID, OnRecRewardInfo);
        MessageHelper.AddListener<FULLSCREENUI>(MessageName.MN_CurrentFullscreenUIChanged, OnOpenedUI);
    }

    public bool HasOpen() => m_nSysIsOpen;

    /// <summary>Attacks are still allowed.</summary>
    public bool AttackIsOpen() =>
        CsvGlobalBossItem is { AttackCloseTime: [var year, var month, var day, var hour, var minute, var second, ..] }
        && new DateTime(year, month, day, hour, minute, second, DateTimeKind.Local) > UT_TimeSystem.ServerTimeToDate();

    /// <summary>
    /// A login, maybe after a lost connection or of another player:
    /// what was asked for once is asked for again.
    /// </summary>
    public void OnPlayerEnter()
    {
        (m_nRequestReport, m_nRequestReward, waitLoadScene) = (true, true, 0);
    }

    /// <summary>The history of reports, once for each login and stage; later ones come by themselves.</summary>
    public void RequestReport()
    {
        if (m_nRequestReport)
        {
            // It also has those that came before somebody looked.
            m_nFirstReport = m_nFirstReportTime = null;
            m_nReportInfo.Clear();
        }

        AskOnce(ref m_nRequestReport, ProtocolType.CS_GLOBALBOSS_REQFEED);
    }

    /// <summary>The awards that were claimed, once for each login.</summary>
    public void RequestRewardInfo() => AskOnce(ref m_nRequestReward, ProtocolType.CS_GLOBALBOSS_REQREWARDID);

    public void RequestCityInfo(uint id) => Send(new GameEvent { uintparam = [id] }, ProtocolType.CS_GLOBALBOSS_REQCITYSTATE);

    public void GetRewardById(int award) =>
        Send(new GameEvent { uintparam = [(uint)award] }, ProtocolType.CS_GLOBALBOSS_REQGETREWARD);

    public void OnBuyZhanLing() =>
        Send(new GameEvent { uintparam = [.. (CsvGlobalBossItem?.nBuyPhysicalRes ?? [0, 0]).Select(static part => (uint)part)] },
            ProtocolType.CS_GLOBALBOSS_REQBUYPPOWER);

    /// <summary>The city's record itself. One that the server never mentioned is locked and whole.</summary>
    public GlobalBossCity GetCityInfoById(int id)
    {
        if (!m_nAllCityInfo.TryGetValue(id, out var city))
        {
            m_nAllCityInfo[id] = city =
                new GlobalBossCity { nid = id, dnowhp = CSVGlobalBossCity.Instance().GetItem(id)?.dCityHP ?? 0 };
        }

        return city;
    }

    /// <summary>The purchases of today. Only the day of the month is looked at.</summary>
    public int BuyZhanLingCount() =>
        m_nFrontBuyZhanLingTime == 0
            || UT_TimeSystem.ServerTimeToDate(m_nFrontBuyZhanLingTime).Day == UT_TimeSystem.ServerTimeToDate().Day
            ? m_nBuyZhanLingCount
            : 0;

    public List<UIRankingItemFiller.UIData> GetRankInfo() => m_nRankInfo;

    public string GetMyRankIndex() => ConstString.Lan("ArenaInRank")
        + (m_nMySelfRank < 1 ? ConstString.Lan("UI_CupCountry_Harassing10") : Plain(m_nMySelfRank));

    /// <summary>Newest first.</summary>
    public List<string> GetReportInfo() => [.. Enumerable.Reverse(m_nReportInfo)];

    public string? GetFirstReport() => m_nFirstReport;

    public string? GetFirstReportTime() => m_nFirstReportTime;

    public string GetFormatTime(uint time) => $"[{UT_TimeSystem.FormatTime(time, "yyyy/MM/dd  HH:mm")}]";

    public void OnRecState(int iMsgType, Stream kStream)
    {
        if (Read<GameEvent>(kStream) is { uintparam: [var state, ..] })
        {
            // It may be another boss by now. What was heard of the last one is no news of it.
            (m_nSysIsOpen, m_nRequestReport) = (state == ModeIsOpen, true);
        }

        MessageHelper.Broadcast(MessageName.MN_GlobalBossState, m_nSysIsOpen);
        ScriptMgr.Instance().CallLuaFunction(Script, "OnStateChanged", m_nSysIsOpen);
    }

    public void OnRecReport(int iMsgType, Stream kStream)
    {
        if (Read<GameEvent>(kStream) is not { uintparam: { } numbers } report)
        {
            return;
        }

        if (numbers is not [var kind, var city, var number, var time])
        {
            DebugEx.LogError("OnRec SSC_GLOBALBOSS_SYSFEED error: " + string.Join("| ", numbers));
            return;
        }

        if (TextOf(kind, (int)city, number, report.strparam ?? []) is not { } text)
        {
            return;
        }

        if (kind == (uint)EGlobalBossReport.CityTaken)
        {
            m_nAllCityAttackTime[(int)city] = time;
        }

        // One that came while the history was asked for is in it too, and has its place there.
        var line = $"{text}  {GetFormatTime(time)}";
        m_nReportInfo.Remove(line);
        (m_nFirstReport, m_nFirstReportTime) = (text, GetFormatTime(time));
        m_nReportInfo.Add(line);
        MessageHelper.Broadcast(MessageName.MN_GlobalBossReport);
    }

    public void OnRecRankInfo(int iMsgType, Stream kStream)
    {
        if (Read<SCSYSGlobalBossRanking>(kStream) is { rank: { } entries })
        {
            m_nRankInfo.Clear();
            m_nMySelfRank = -1;
            foreach (var (index, entry) in entries.Index())
            {
                AddRank(index + 1, entry);
            }
        }

        MessageHelper.Broadcast(MessageName.MN_GlobalBossRank);
    }

    public void OnRecZhanlingInfo(int iMsgType, Stream kStream)
    {
        if (Read<GameEvent>(kStream) is not { uintparam: [var orders, var bought, var fights, var lastBought, ..] })
        {
            DebugEx.LogError("this is a error zhanling info");
            return;
        }

        (m_nZhanLingCount, m_nBuyZhanLingCount) = ((int)orders, (int)bought);
        if (m_nFightCount != (int)fights)
        {
            m_nFightCount = (int)fights;
            MessageHelper.Broadcast(MessageName.MN_GlobalBossAward);
        }

        m_nFrontBuyZhanLingTime = lastBought;
    }

    public void OnRecCityInfo(int iMsgType, Stream kStream)
    {
        if (Read<SSCSysGlobalBossCityInfo>(kStream) is not { cityinfo: { } cities })
        {
            return;
        }

        foreach (var city in cities)
        {
            m_nAllCityInfo[city.nid] = city;
            ScriptMgr.Instance().CallLuaFunction(Script, "OnResolveCity", city);

            // The next boss stands: his end will be shown as that of the last one was.
            if (city.nid == CSVGlobalBossCity.Instance().Boss?.id && !IsHeld(city.nid))
            {
                ConfigSystem.Instance().SetBool(ConfigSystem.ConfigType.ShowGlobalBossDie, true);
            }
        }

        if (cities is [var only])
        {
            MessageHelper.Broadcast(MessageName.MN_GlobalBossCity, only.nid);
            MessageHelper.Broadcast(MessageName.MN_GlobalBossAward);
        }

        CheckSceneState();
    }

    public void OnRecRewardInfo(int iMsgType, Stream kStream)
    {
        if (Read<GameEvent>(kStream) is not { uintparam: { } claimed })
        {
            DebugEx.LogError("no reward info");
            return;
        }

        m_nGetRewardId.Clear();
        m_nGetRewardId.AddRange(claimed.Select(static id => (int)id));
        MessageHelper.Broadcast(MessageName.MN_GlobalBossAward);
    }

    private static T? Read<T>(Stream stream)
        where T : class => NetReciever.DeserializeResetPosition<T>(stream, true);

    private static string Plain(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void AskOnce(ref bool mayAsk, ProtocolType id)
    {
        if (mayAsk)
        {
            mayAsk = false;
            SYSEventSystem.Instance().SendGameEvent((int)id, 0);
        }
    }

    /// <summary>Null for a report that isn't shown.</summary>
    private static string? TextOf(uint kind, int city, uint number, List<string> words)
    {
        switch ((EGlobalBossReport)kind)
        {
            case EGlobalBossReport.Ranked when words is [var player, ..]:
                return ConstString.LanFormat("UI_GlobalBoss_RankReport", player, number);
            case EGlobalBossReport.Ranked:
                DebugEx.LogError("REPORTTYPE.RANK error strparam");
                return null;
            case EGlobalBossReport.CityBeaten when words is [var player, var beaten, ..]:
                // The server's word for him is in the language of its own machine.
                return ConstString.LanFormat("UI_GlobalBoss_KillReport", player,
                    CSVGlobalBossCity.Instance().GetItem(city)?.strName ?? beaten);
            case EGlobalBossReport.CityBeaten:
                DebugEx.LogError("REPORTTYPE.ATTACK error strparam");
                return null;
            case EGlobalBossReport.CityTaken when CSVGlobalBossCity.Instance().GetItem(city) is { } row:
                return ConstString.LanFormat($"UI_GlobalBossAttack{row.nCamp}", row.strCityName) + row.sCityBuffDesc;
            default:
                return null;
        }
    }

    private void AddRank(int place, GameEvent entry)
    {
        if (entry is not { strparam: [var name, var value, ..], uintparam: [var player, var server, ..] })
        {
            DebugEx.LogError("this is a error rankinfo");
            return;
        }

        if (!long.TryParse(value, CultureInfo.InvariantCulture, out var damage))
        {
            DebugEx.LogError($"player info error--{name}----{value}");
        }

        var isOwn = player == PlayerId;
        m_nMySelfRank = isOwn ? place : m_nMySelfRank;
        m_nRankInfo.Add(new UIRankingItemFiller.UIData
        {
            rank = place,
            color = Color.White,
            bMyself = isOwn,
            labels = [Plain(place), name, StringHelper.NumberShorthand(damage), SYSInfoSystem.Instance().GetAllRegionServerName(
                (int)server)],
        });
    }
}
