namespace Client;

/// <summary>The qualifier of the world cup.</summary>
public class SYSCompetitor : Singleton<SYSCompetitor>
{
    public void Init()
    {
    }

    public void OnRankInfo()
    {
    }

    public void OnBattleInfo()
    {
    }

    public velmorprotocol.CompetitorTeamInfo? GetCompetitorTeamInfo() => null;

    public velmorprotocol.CompetitorTeam? GetMyCompetitorTeam() => null;
    public List<int> GetCompetitorMemberId() => [];
    public string OnCheckTeamName(string strName) => "";
    public void OnReqCompetitorCreateTeam(string strName) => Unfinished.Request();
    public void OnReqCompetitorJoinTeam(int nTeamId) => Unfinished.Request();
    public void OnReqCompetitorLeaveTeam() => Unfinished.Request();
    public string GetPrimaryTime() => "";
}
