using System.Text.RegularExpressions;
using Shared;
using velmorprotocol;

namespace Client;

/// <summary>The qualifier of the world cup, and the teams that are formed after it, as the server tells them.</summary>
public partial class SYSCompetitor : Singleton<SYSCompetitor>
{
    private const int RecordsKept = 30;
    private const int ShortestTeamName = 1;
    private const float WaitShowsAfter = 0.1f;
    private const float WaitEndsAfter = 5;
    private const float CreationEndsAfter = 2;

    public int m_iCompetitotPoint;

    /// <summary>Defeats bring points, too, but no place in a team.</summary>
    public int Wins { get; private set; }

    public uint m_iMaxBattleIndex;
    public int m_iSeasonID;
    public ECompetitorStage m_eStage = ECompetitorStage.ECOMP_STAGE_WAIT_OPEN;

    /// <summary>
    /// When the present step ends, in server time; 0 until the server has said so.
    /// The finals have several steps in one stage.
    /// </summary>
    public long StepEnd { get; private set; }

    /// <summary>The server has ended the search. Whoever shows the search clears this flag.</summary>
    public bool m_bCancelFind;

    /// <summary>Oldest first.</summary>
    public List<CompetitorData> m_kBattleRecordList = [];
    public int m_iCompetitorDirtyFlag;
    public CompetitorTeamInfo? m_kCompetitorTeamInfo;

    public void Init()
    {
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Competitor_Aesset, OnEventCompetitorAesset);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Competitor_State, OnEventCompetitorState);
        MessageDispatcher.Instance().RegeditEventFunc((int)EGameEvent.GE_Competitor_Cancel, OnEventCompetitorCancel);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_COMPETITOR_TEAM_QUERY, OnRecCompetitorTeamInfo);
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_COMPETITOR_TEAM_SAME_NAME, OnRecCreateTeamError);
    }

    public void OnEventCompetitorAesset()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is [var points, var wins, _, ..])
        {
            (m_iCompetitotPoint, Wins) = (points, wins);
        }
    }

    public void OnEventCompetitorState()
    {
        if (PlayerData.Instance().GetGameEvent()?.intparam is [_, var season, var stage, ..])
        {
            (m_iSeasonID, m_eStage) = (season, (ECompetitorStage)stage);
            StepEnd = PlayerData.Instance().GetGameEvent()?.intparam is [_, _, _, var end, ..] ? end : 0;
        }
    }

    public void OnEventCompetitorCancel() => m_bCancelFind = true;

    public void OnRankInfo() => MessageHelper.Broadcast(MessageName.MN_COMPETITOR_RANK);

    public void OnBattleInfo()
    {
        if (PlayerData.Instance().GetDataObject<CompetitorInfo>(DataTypeIndex.DTI_CompetitorBattleInfo) is not { } arrived)
        {
            return;
        }

        foreach (var record in arrived.kCompetitorInfo ?? [])
        {
            if (record.id > m_iMaxBattleIndex)
            {
                m_iMaxBattleIndex = record.id;
                m_kBattleRecordList.Add(record);
            }
        }

        m_kBattleRecordList.RemoveRange(0, Math.Max(0, m_kBattleRecordList.Count - RecordsKept));
        m_iCompetitorDirtyFlag++;
    }

    public void ReqBattleInfo() => Request(ProtocolType.CS_COMPETITOR_REQ_BATTLE_INFO, (int)m_iMaxBattleIndex);

    public void ReqRankInfo() => Request(ProtocolType.CS_COMPETITOR_REQ_RANK_INFO, 0);

    public void ReqFindTarget() => Request(ProtocolType.CS_COMPETITOR_FIND_TARGET, 0);

    public void ReqDoBattle() => Request(ProtocolType.CS_COMPETITOR_DO_BATTLE_TARGET, 0);

    public void ReqCancelFindTarget() => Request(ProtocolType.CS_COMPETITOR_CANCEL_FIND_TARGET, 0);

    public ECompetitorStage GetWorldCupStage() => m_eStage;

    public int GetWorldCupStageForLua() => (int)m_eStage;

    public bool CheckCompetitorState(ECompetitorStage eType) => eType == m_eStage;

    public bool IsWorldCupFight() => m_eStage is ECompetitorStage.ECOMP_STAGE_OPENED or ECompetitorStage.ECOMP_STAGE_CUPTEAM;

    /// <summary>Asks a player who still looks at a finished part of the cup whether he goes on to the next.</summary>
    internal static void OfferToGoOn(FULLSCREENUI from, string question) =>
        SYSInfoSystem.Instance().AddConfirmObj(new ConfirmAskInfo
        {
            m_strNotice = ConstString.Lan(question),
            m_fConfirm = () =>
            {
                UIManager.Instance().CloseUI(from);
                Instance().Enter();
            },
            m_fRefuse = UIManager.Instance().OnCloseConfirmAskUI,
        });

    /// <summary>Opens what there is to do in the present stage, as far as the game has a window for it.</summary>
    internal void Enter()
    {
        var windows = UIManager.Instance();
        if (m_eStage == ECompetitorStage.ECOMP_STAGE_BUILD_TEAM && windows.Stands(FULLSCREENUI.UI_WorldCup_Team))
        {
            OnReqCompetitorTeamInfo();
        }
        else if (m_eStage >= ECompetitorStage.ECOMP_STAGE_WAIT_CUPTEAM && windows.Stands(FULLSCREENUI.UI_CupTeam))
        {
            windows.ShowCupTeam();
        }
        else
        {
            windows.ShowUI(FULLSCREENUI.UI_Competitor, 0, 0);
        }
    }

    public void OnReqCompetitorTeamInfo() => AskForTeams(new GameEvent(), ProtocolType.CS_COMPETITOR_TEAM_QUERY);

    /// <summary>The answer to a question opens the team window; any other change redraws the one that is open.</summary>
    public void OnRecCompetitorTeamInfo(int iMsgType, Stream kStream)
    {
        m_kCompetitorTeamInfo = NetReciever.DeserializeResetPosition<CompetitorTeamInfo>(kStream, true);
        if (m_kCompetitorTeamInfo?.fromQuery == true)
        {
            UIManager.Instance().ShowUI(FULLSCREENUI.UI_WorldCup_Team, 0, 0);
        }
        else if (m_kCompetitorTeamInfo is not null)
        {
            MessageHelper.Broadcast(MessageName.MN_WorldCup_TeamInfo);
        }
    }

    public CompetitorTeamInfo? GetCompetitorTeamInfo() => m_kCompetitorTeamInfo;

    public List<int> GetCompetitorMemberId() => [.. Teamed().Concat(Free()).Select(static member => member.playerID)];

    public List<WorldCupMember> GetCompetitorMember()
    {
        List<WorldCupMember> rows =
        [
            .. Teamed().Select(static member => Row(member, "[73ff72]", "UI_WorldCup_Notice24")),
            .. Free().Select(static member => Row(member, "[f64848]", "UI_WorldCup_Notice25")),
        ];
        SortListByRank(rows);
        return rows;
    }

    public void SortListByRank(List<WorldCupMember> kList) => kList.Sort(CompareZhanliFunc);

    public int CompareZhanliFunc(WorldCupMember m1, WorldCupMember m2) => m1.rank - m2.rank;

    public CompetitorTeam? GetMyCompetitorTeam() => m_kCompetitorTeamInfo?.teamList?.LastOrDefault(static team =>
        team.members?.Exists(static member => member.playerID == PlayerData.Instance().GetPlayerID()) == true);

    /// <summary>Empty for a name that can be taken, else what to tell the player.</summary>
    public string OnCheckTeamName(string strName)
    {
        var language = Game.Instance()!.Data!.GetCurrentLanguage(true);
        var longest = language is ELanguage.en or ELanguage.th or ELanguage.vi ? 15 : 8;
        return (language == ELanguage.ko ? Marks() : MarksBlanksAndBrackets()).IsMatch(strName.Trim()) ? ConstString.Lan(
            "UI_WorldCup_Notice14")
            : strName.Length < ShortestTeamName || strName.Length > longest ? ConstString.LanFormat("UI_WorldCup_Notice15",
                ShortestTeamName, longest)
            : SYSSensitiveWord.Instance().CheckSensitiveWord(strName) ? ConstString.Lan("UI_WorldCup_Notice14")
            : "";
    }

    public void OnReqCompetitorCreateTeam(string strName) =>
        AskForTeams(new GameEvent { strparam = [strName] }, ProtocolType.CS_COMPETITOR_TEAM_CREATE, CreationEndsAfter);

    public void OnReqCompetitorJoinTeam(int nTeamId) =>
        AskForTeams(new GameEvent { intparam = [nTeamId] }, ProtocolType.CS_COMPETITOR_TEAM_JOIN);

    public void OnReqCompetitorLeaveTeam() => AskForTeams(new GameEvent(), ProtocolType.CS_COMPETITOR_TEAM_LEAVE);

    /// <summary>The name is taken: the player may think of another one.</summary>
    public void OnRecCreateTeamError(int iMsgType, Stream kStream)
    {
        SYSInfoSystem.ToastKey("UI_WorldCup_Notice16");
        MessageHelper.Broadcast(MessageName.MN_WorldCup_TeamNameError);
    }

    /// <summary>When the season's qualifier and finals are, by the table of the teams' cup.</summary>
    public string GetPrimaryTime()
    {
        const int Day = 86400, Minute = 60, LastDay = 4;
        var (qualifier, finals) = ("", "");
        if (CSVCupTeam.Instance().GetItem(UT_IniConfigSystem.Instance().GetIntValue("Misc", "RegionID", 0)) is { } row)
        {
            var start = GetTimestampForCSV(row.nTryoutOpen) + (ulong)unchecked(m_iSeasonID * row.nPeriod * Day);
            qualifier =
                $"{UT_TimeSystem.FormatTime(start, "MM/dd HH:mm")}-{UT_TimeSystem.FormatTime(start + (ulong)(row.nTryoutDuration * Minute), "HH:mm")}";
            finals =
                $"{UT_TimeSystem.FormatTime(start + Day, "MM/dd")}-{UT_TimeSystem.FormatTime(start + (LastDay * Day), "MM/dd")}";
        }

        return ConstString.LanFormat("UI_WorldCup_Notice26", qualifier, finals);
    }

    /// <summary>Reads year, month, day, one that doesn't matter, hour and minute.</summary>
    public ulong GetTimestampForCSV(string strTime)
    {
        var parts = strTime.Trim().Split('|');
        return DateTimeEx.ToTimestamp($"{parts[0]}|{parts[1]}|{parts[2]}|{parts[4]}|{parts[5]}|00");
    }

    private static void Request(ProtocolType id, int number) => SYSEventSystem.Instance().SendGameEvent((int)id, number);

    private static void AskForTeams(GameEvent request, ProtocolType id, float endsAfter = WaitEndsAfter)
    {
        Send(request, id);
        SYSMsgWaitSystem.Instance().DisableScreenWaitForMsg((int)ProtocolType.SC_COMPETITOR_TEAM_QUERY,
            WaitShowsAfter, endsAfter);
    }

    private static WorldCupMember Row(CompetitorTeamMember member, string colour, string state) =>
        new() { name = member.playerName ?? "", rank = member.memberRank, state = colour + ConstString.Lan(state) + "[-]" };

    private IEnumerable<CompetitorTeamMember> Teamed() =>
        m_kCompetitorTeamInfo?.teamList?.SelectMany(static team => team.members ?? []) ?? [];

    private List<CompetitorTeamMember> Free() => m_kCompetitorTeamInfo?.freeMembers ?? [];

    [GeneratedRegex(@"[\s""'?|*/\[\]]+")]
    private static partial Regex MarksBlanksAndBrackets();

    [GeneratedRegex(@"[""'?|*/]+")]
    private static partial Regex Marks();
}
