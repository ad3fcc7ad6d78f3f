using System.Collections;
using System.Globalization;
using Engine;

namespace Client;

// What is fetched, and with which questions. Questions don't depend on each other: of two of a kind the later answer counts.
public partial class SYSTeamBattleSystem
{
    /// <summary>An answer that takes longer is not waited for.</summary>
    private const float Patience = 10;

    /// <summary>The server must have taken in the new formation first.</summary>
    private const float PauseAfterSaving = 2;

    public void UpdateTeamInfo()
    {
        _isBehind = false;
        Run(_getTeamInfo());
    }

    public void UpdateWinnerInfo() => Run(_getWinnerInfo());

    public void UpdateBetsInfo() => Run(_getBetsInfo());

    public void UpdateMemberInfo(List<int>? playerids) => Run(_getMemberInfo(playerids));

    public void UpdateMemberInfo(int playerid) => UpdateMemberInfo([playerid]);

    public void UpdateSelfInfo() => Run(_getSelfInfo());

    public void UpdateChallengeInfo(int round) => Run(_getChallengeInfo(round));

    public void UpdateRecordsInfo(int round, int fromteam, int toteam) => Run(_getRecordsInfo(round, fromteam, toteam));

    public void UpdateNotesInfo(int teamid) => Run(_getNotesInfo(teamid));

    public void UpdateTeamBetInfo(int round, int teamid1, int teamid2) => Run(_getTeamPrice(round, teamid1, teamid2));

    private bool HasSeason => m_nGroupID != -1 && m_nSeasonid != -1;

    private static void Run(IEnumerator routine) => Game.Instance()?.RunRoutine(routine);

    private IEnumerator _getTeamInfo()
    {
        if (m_nGroupID == -1)
        {
            yield break;
        }

        m_nPlayerID = Own;
        DebugEx.Log(GetCupTeamUrl());
        yield return Ask(OfSeason(EUrlMethodType.EUMT_GETTEANINFO).Add("teamname", 1), TakeTeams);
    }

    private IEnumerator _getWinnerInfo()
    {
        if (HasSeason)
        {
            yield return Ask(OfSeason(EUrlMethodType.EUMT_GETWINNERINFO), TakeWinners);
        }
    }

    private IEnumerator _getBetsInfo()
    {
        if (HasSeason)
        {
            var form = Form(EUrlMethodType.EUMT_GETBETHISTORY)
                .Add(Name(EUrlParamType.EUPT_Seasonid), m_nSeasonid).Add(Name(EUrlParamType.EUPT_Serverid), m_nServerID)
                .Add(Name(EUrlParamType.EUPT_Roundid), m_nCurRound).Add(Name(EUrlParamType.EUPT_Playerid), m_nPlayerID);
            yield return Ask(form, TakeBets);
        }
    }

    private IEnumerator _getChallengeInfo(int round)
    {
        if (HasSeason && IsRound(round))
        {
            yield return Ask(OfSeason(EUrlMethodType.EUMT_GETCHALLTIMES).Add(Name(EUrlParamType.EUPT_Roundid), round),
                text => TakeChallenges(round, text));
        }
    }

    private IEnumerator _getNotesInfo(int teamid)
    {
        if (HasSeason && IsTeam(teamid))
        {
            yield return Ask(OfSeason(EUrlMethodType.EUMT_GETNOTES).Add(Name(EUrlParamType.EUPT_Teamid), teamid), text =>
            {
                m_kSeasons.chat = text;
                Raise(DataVersion.Notice);
            });
        }
    }

    private IEnumerator _getRecordsInfo(int round, int fromteam, int toteam)
    {
        if (HasSeason && IsRound(round))
        {
            yield return Ask(Between(EUrlMethodType.EUMT_GETBRECORDS, round, fromteam, toteam),
                text => TakeRecords(round, fromteam, text));
        }
    }

    private IEnumerator _getTeamPrice(int round, int teamid1, int teamid2)
    {
        if (HasSeason && IsRound(round))
        {
            yield return Ask(Between(EUrlMethodType.EUMT_GETTEAMPRICE, round, teamid1, teamid2),
                text => TakePrices(round, teamid1, teamid2, text));
        }
    }

    private IEnumerator _getMemberInfo(List<int>? playerids)
    {
        if (HasSeason && playerids is not null)
        {
            var ids = string.Concat(playerids.Select(static id => string.Create(CultureInfo.InvariantCulture, $"{id} ")));
            yield return Ask(Form(EUrlMethodType.EUMT_GETTROOP).Add(Name(EUrlParamType.EUPT_Playerid), ids), TakeMembers,
                "BattleRecordUrl");
        }
    }

    private IEnumerator _getSelfInfo()
    {
        yield return new WaitSeconds(PauseAfterSaving);
        UpdateMemberInfo(Own);
    }

    private IEnumerator Ask(WebForm form, Action<string> take, string address = "CupTeamUrl")
    {
        var since = FrameTime.Now;
        using var call = WebCall.Post(UT_IniConfigSystem.Instance().GetUrl(address), form);
        while (!call.Over)
        {
            if (FrameTime.Now - since > Patience)
            {
                yield break;
            }

            yield return null;
        }

        take(call.Text);
    }

    private static string Name(EUrlParamType parameter) => CSVUtility.GetUrlParamName(parameter);

    private static WebForm Form(EUrlMethodType method) =>
        new WebForm().Add(Name(EUrlParamType.EUPT_Method), CSVUtility.GetPhpMethodName(method));

    private WebForm OfSeason(EUrlMethodType method) =>
        Form(method).Add(Name(EUrlParamType.EUPT_Serverid), m_nServerID).Add(Name(EUrlParamType.EUPT_Seasonid), m_nSeasonid);

    private WebForm Between(EUrlMethodType method, int round, int team, int other) =>
        OfSeason(method).Add(Name(EUrlParamType.EUPT_FromTeamid), team).Add(Name(EUrlParamType.EUPT_ToTeamid), other)
            .Add(Name(EUrlParamType.EUPT_Roundid), round);
}
