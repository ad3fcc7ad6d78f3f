using System.Globalization;
using Engine;
using Shared;
using velmorprotocol;
using static Shared.EActivityYellowBattleMsgType;

namespace Client;

/// <summary>The great battle of the whole server against one army, of which four leaders appear as it grows weaker.</summary>
public class SYSActivityYellowBattle : SYSAcivityBase
{
    public const int Special_Enemy_Count = 4;

    private const float m_fUpdatePlayerDataPeriod = 5;
    private const float m_fUpdateActivityDataPeriod = 10;
    private const float m_fUpdateNoticeDataPeriod = 10;
    private const float m_fUpdateGuildPeriord = 30;
    private const int Areas = 3;
    private const int WithoutOrders = -1;

    private readonly long[] m_arrCSVNPCZhanli = new long[Special_Enemy_Count];
    private readonly bool[] m_bNpcOpen = new bool[Special_Enemy_Count];

    /// <summary>Leaders that have appeared since the player came, and haven't spoken yet.</summary>
    private readonly bool[] m_bPromptNpcOpen = new bool[Special_Enemy_Count];

    private readonly Dictionary<int, RewardPlayerInfo> m_dRewardPlayers = [];
    private readonly Dictionary<int, RewardPlayerInfo> m_dRewardGuild = [];
    private readonly List<string> m_lNotice = [];
    private readonly Dictionary<int, string> m_dCSVNotice = [];
    private readonly YellowBattlePlayerInfo m_PlayerInfo = new();
    private readonly RewardGuildInfo m_kMyGuildInfo = new();

    /// <summary>The last message of each kind.</summary>
    public SCYellowBattleActivityInfo? m_kSCYellowBattleActivityInfo { get; private set; }
    public SCYellowBattlePlayerInfo? m_kSCYellowBattlePlayerInfo { get; private set; }
    public SCYellowBattleNotices? m_kSCYellowBattleNotices { get; private set; }
    public SCGuildHuangjinRankingInfo? m_kGuildInfo { get; private set; }

    private long m_nActivityZhanli;
    private int m_nActivityDataVersion = -1;
    private int m_nNoticeDataVersion = -1;
    private int m_nDirtyFlag = -1;
    private int m_nBattleLevel;
    private int m_nZhanliLevel;
    private float m_fUpdatePlayerData = m_fUpdatePlayerDataPeriod;
    private float m_fUpdateActivityData = m_fUpdateActivityDataPeriod;
    private float m_fUpdateNoticeData = m_fUpdateNoticeDataPeriod;
    private float m_fUpdateGuild = m_fUpdateGuildPeriord;
    private float m_fLastTime;
    private bool m_bUIOpen;
    private bool m_bInit;
    private bool m_bResting;
    private bool m_bShowRest;
    private bool m_bFirstEnter = true;
    private int m_nGainFatigue;

    public override bool InitEx(CSVActivity.Item kItem)
    {
        var leaders = CSVYellowBattleNPCOpen.Instance();
        for (var id = 0; id <= Special_Enemy_Count; id++)
        {
            if (!long.TryParse(leaders.GetItem(id)?.strZhanli, CultureInfo.InvariantCulture, out var power))
            {
                return false;
            }

            // The first row is the whole army's.
            if (id > 0)
            {
                m_arrCSVNPCZhanli[id - 1] = power;
            }
        }

        for (var id = 1; CSVYellowBattleNotice.Instance().GetItem(id) is { } notice; id++)
        {
            m_dCSVNotice.TryAdd(notice.nParam, notice.strText);
        }

        Wire.Listen<SCYellowBattleActivityInfo>(ProtocolType.SC_YELLOWBATTLE_ACTIVITYINFO, RecieveActivityData);
        Wire.Listen<SCYellowBattlePlayerInfo>(ProtocolType.SC_YELLOWBATTLE_PLAYERINFO, RecievePlayerData);
        Wire.Listen<SCYellowBattleNotices>(ProtocolType.SC_YELLOWBATTLE_NOTICE, RecieveNotices);
        Wire.Listen<SCGuildHuangjinRankingInfo>(ProtocolType.SC_GUILD_HUANGJIN_RANKING, RecieveGuildInfo);
        return true;
    }

    public override bool JoinIn()
    {
        UIManager.Instance().ShowUI(FULLSCREENUI.UI_Activity_YellowBattle, 0, 0);
        return true;
    }

    /// <summary>Asks for news while the screen is open.</summary>
    public override void Update()
    {
        if (!m_bUIOpen || m_nActivityZhanli <= 0)
        {
            return;
        }

        var passed = FrameTime.Now - m_fLastTime;
        Poll(ref m_fUpdatePlayerData, m_fUpdatePlayerDataPeriod, SendUpdatePlayerDataReq);
        Poll(ref m_fUpdateActivityData, m_fUpdateActivityDataPeriod, () => SendUpdateActivityDataReq(m_nActivityDataVersion));
        Poll(ref m_fUpdateNoticeData, m_fUpdateNoticeDataPeriod, () => SendUpdateNoticeDataReq(m_nNoticeDataVersion));
        Poll(ref m_fUpdateGuild, m_fUpdateGuildPeriord, SendGuildReq);
        m_fLastTime = FrameTime.Now;

        void Poll(ref float since, float period, Action ask)
        {
            since += passed;
            if (since >= period)
            {
                since = 0;
                ask();
            }
        }
    }

    public override void OnAcivityEvent(GameEvent? kEvent)
    {
        switch (kEvent?.intparam)
        {
            case null when kEvent is null:
                break;
            case null or { Count: < 2 }:
                DebugEx.LogError("Activity YellowBattle GameEvent param not enough. server error");
                break;
            case [_, (int)YBMT_Fatigue, var gain, ..] when gain != 0:
                m_nGainFatigue = gain;
                break;
            case [_, (int)YBMT_Buy, var result, ..]:
                SYSInfoSystem.ToastKey(result == 0 ? "BuySuccess" : "BuyFail");
                break;
            case [_, (int)YBMT_Level, WithoutOrders, _, ..]:
                SYSInfoSystem.ToastKey("MilitaryOrdersNotEnough");
                break;
            case [_, (int)YBMT_Level, var level, var rank, ..]:
                (m_nBattleLevel, m_nZhanliLevel) = (level, rank);
                break;
        }
    }

    public void SetUIOpen(bool bOpen) => m_bUIOpen = bOpen;

    public void SendJoinReq(int nArea)
    {
        if (m_bResting)
        {
            SYSInfoSystem.ToastKey("FatigueOut");
        }
        else if (nArea is >= 1 and <= Areas && !SYSBuzhen.Instance().AsksBeforeOther(() => SendJoinReq(nArea)))
        {
            SendWhileItLasts(YBMT_Level, nArea);
        }
    }

    public void SendFightReq() => SendWhileItLasts(YBMT_Fight);

    public void SendBuyReq() => SendWhileItLasts(YBMT_Buy);

    public void SendDropReq() => SendWhileItLasts(YBMT_Drop);

    public void SendRestOverReq() => Send(YBMT_Fatigue);

    public void SendUpdatePlayerDataReq() => Send(YBMT_Playerinfo);

    public void SendUpdateActivityDataReq(int nVersion) => Send(YBMT_Baseinfo, nVersion);

    public void SendUpdateNoticeDataReq(int nVersion) => Send(YBMT_Notice, nVersion);

    public void SendGuildReq() => Wire.Send(
        new GameEvent { eventtype = (int)ProtocolType.CS_REQ_GUILD_HUANGJIN_RANKING },
        ProtocolType.CS_REQ_GUILD_HUANGJIN_RANKING);

    public int GetDrityFlag() => m_nDirtyFlag;

    public int GetBattleLevel() => m_nBattleLevel;

    public int GetZhanliLevel() => m_nZhanliLevel;

    public void ClearBattleInfo() => (m_nBattleLevel, m_nZhanliLevel) = (0, 0);

    public long GetActivityZhanli() => m_nActivityZhanli;

    public YellowBattlePlayerInfo GetPlayerInfo() => m_PlayerInfo;

    public RewardGuildInfo GetGuildInfo() => m_kMyGuildInfo;

    public Dictionary<int, RewardPlayerInfo> GetRankPlayers() => m_dRewardPlayers;

    public Dictionary<int, RewardPlayerInfo> GetRankGuilds() => m_dRewardGuild;

    public string GetNoticeFront() => m_lNotice.FirstOrDefault("");

    public void RemoveNoticeFront()
    {
        if (m_lNotice.Count > 0)
        {
            m_lNotice.RemoveAt(0);
        }
    }

    public bool IsResting() => m_bResting;

    public bool GetShowRest() => m_bShowRest;

    public void ResetShowRest() => m_bShowRest = false;

    public bool IsNpcOpen(EActivityYellowBattleNPC eNpc) => m_bNpcOpen.ElementAtOrDefault((int)eNpc - 1);

    /// <summary>The last leader has no area, and no words.</summary>
    public bool IsNpcPrompt(EActivityYellowBattleNPC eNpc) =>
        (int)eNpc <= Areas && m_bPromptNpcOpen.ElementAtOrDefault((int)eNpc - 1);

    public void SetNpcPromptOver() => Array.Clear(m_bPromptNpcOpen);

    public int GetGainFatigue() => m_nGainFatigue;

    public void ResettGainFatigue() => m_nGainFatigue = 0;

    public bool GetFirstEnter() => m_bFirstEnter;

    public void SetFirstEnter(bool bFirst) => m_bFirstEnter = bFirst;

    /// <summary>The screen calls it, but it has no effect.</summary>
    public void SetInYellowBattle(bool bIn)
    {
    }

    /// <summary>An empty list says that nothing has changed.</summary>
    private void RecieveActivityData(SCYellowBattleActivityInfo? info)
    {
        m_kSCYellowBattleActivityInfo = info;
        if (info?.playerRecord is not { Count: > 0 } records)
        {
            return;
        }

        m_nDirtyFlag++;
        m_dRewardPlayers.Clear();
        (m_nActivityZhanli, m_nActivityDataVersion) = (info.nZhanli, info.nVersion);
        foreach (var record in records)
        {
            m_dRewardPlayers.TryAdd(record.nRank,
                new RewardPlayerInfo { m_sName = record.sName ?? "", m_nKilledWarriors = record.nKilledWarriors });
        }

        for (var leader = 0; leader < Special_Enemy_Count; leader++)
        {
            // The next day's army is whole again, and its leaders wait.
            var isOpen = m_nActivityZhanli < m_arrCSVNPCZhanli[leader];
            m_bPromptNpcOpen[leader] = isOpen && (m_bNpcOpen[leader] ? m_bPromptNpcOpen[leader] : m_bInit);
            m_bNpcOpen[leader] = isOpen;
        }

        m_bInit = true;
        if (m_nActivityZhanli <= 0)
        {
            SendGuildReq();
        }
    }

    private void RecievePlayerData(SCYellowBattlePlayerInfo? info)
    {
        m_kSCYellowBattlePlayerInfo = info;
        if (info is null)
        {
            return;
        }

        m_nDirtyFlag++;
        m_bShowRest |= info.nLeftTime != 0 && !m_bResting;
        m_bResting = info.nLeftTime != 0;
        (m_PlayerInfo.m_nFatigue, m_PlayerInfo.m_nKillWarriors, m_PlayerInfo.m_fLeftRestTime) =
            (info.nFatigue, info.nKilledWarriors, info.nLeftTime);
    }

    private void RecieveNotices(SCYellowBattleNotices? news)
    {
        m_kSCYellowBattleNotices = news;
        if (news?.kNotice is not { Count: > 0 } notices)
        {
            return;
        }

        m_nDirtyFlag++;
        m_nNoticeDataVersion = news.nVersion;
        m_lNotice.Clear();
        m_lNotice.AddRange(notices.Where(notice => m_dCSVNotice.ContainsKey(notice.nZhanli))
            .Select(notice => StringHelper.SafeStringFormat(m_dCSVNotice[notice.nZhanli], notice.sName ?? "")));
    }

    private void RecieveGuildInfo(SCGuildHuangjinRankingInfo? info)
    {
        m_kGuildInfo = info;
        if (info is null)
        {
            return;
        }

        m_nDirtyFlag++;
        m_dRewardGuild.Clear();
        foreach (var guild in info.rankings ?? [])
        {
            m_dRewardGuild.TryAdd((int)guild.ranking,
                new RewardPlayerInfo { m_sName = guild.name ?? "", m_nKilledWarriors = (int)guild.huangjin_total_killed });
        }

        if (info.self_guild_info is { } own)
        {
            (m_kMyGuildInfo.rank, m_kMyGuildInfo.m_sName) = ((int)own.ranking, own.name ?? "");
            (m_kMyGuildInfo.m_nKilledWarriors, m_kMyGuildInfo.m_nJoinCount) =
                ((int)own.huangjin_total_killed, (int)own.huangjin_member_count);
        }
    }

    private void SendWhileItLasts(EActivityYellowBattleMsgType kind, int value = 0)
    {
        if (m_nActivityZhanli > 0)
        {
            Send(kind, value);
        }
    }

    private void Send(EActivityYellowBattleMsgType kind, int value = 0) =>
        Wire.Send(Wire.Numbers(m_iAcivityID, (int)kind, value == 0 ? m_nBattleLevel : value), ProtocolType.CS_ACTIVITY_EVENT);
}
