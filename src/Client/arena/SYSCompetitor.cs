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
}
