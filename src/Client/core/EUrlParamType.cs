namespace Client;

/// <summary>The query parameters of the web requests for team battles.</summary>
public enum EUrlParamType
{
    EUPT_None = 0,
    EUPT_Serverid = 1,
    EUPT_Groupid = 2,
    EUPT_Method = 3,
    EUPT_Roundid = 4,
    EUPT_Playerid = 5,
    EUPT_Teamid = 6,
    EUPT_FromTeamid = 7,
    EUPT_ToTeamid = 8,
    EUPT_Seasonid = 9,
    EUPT_Battleid = 10,
    EUPT_BattleType = 11,
}
