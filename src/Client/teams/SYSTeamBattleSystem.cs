namespace Client;

/// <summary>The teams of the world cup.</summary>
public class SYSTeamBattleSystem : Singleton<SYSTeamBattleSystem>
{
    public void Init()
    {
    }

    public void Update()
    {
    }

    public int GetGroupID() => -1;
    public int GetSeasonid() => -1;
    public bool HasTeam() => false;
    public void UpdateTeamInfo() => Unfinished.Request();
    public void UpdateBetsInfo() => Unfinished.Request();
    public void UpdateWinnerInfo() => Unfinished.Request();
    public void UpdateSelfInfo() => Unfinished.Request();
    public int GetRound() => 0;
    public bool IsGuessMode() => false;
    public string GetTeamName(int teamid) => "";
}
