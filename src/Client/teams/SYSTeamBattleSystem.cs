using Engine;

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

    public enum DataVersion { Team, Member, Winner, Challenge, Records, Notice, MyBet, TeamBet }
    public enum Stage { Guess = 1, Fight, Finish, Wait }

    public int GetDataVersion(DataVersion kind) => 0;
    public Stage GetStage() => default;
    public bool CanFight() => false;
    public bool CanBuzhen() => false;
    public void UpdateMemberInfo(int playerid) => Unfinished.Request();
    public int GetTeamGoal(int teamid, int round) => 0;
    public List<int>? GetTeamMembers(int teamid) => null;
    public int GetTeamByPID(int playerid) => -1;
    public int GetTeamAndMemberRelation(int teamid, int playerid) => 0;
    public List<int>? GetMemberWarriors(int playerid) => null;
    public List<int>? GetMemberWarriorsSkin(int playerid) => null;
    public bool HaveFight(int round, int target) => false;
}
