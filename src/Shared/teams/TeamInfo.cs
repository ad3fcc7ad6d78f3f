using Shared;

namespace velmorprotocol;

/// <summary>A team answer.</summary>
[Message(472)]
public sealed class TeamInfo
{
    [Field(1)] public int iType; // team type
    [Field(2)] public List<OneTeam>? kTeams; // the teams
    [Field(3)] public int iOpType; // the operation answered
    [Field(4)] public BattleInfo? kBattleInfo; // a battle of the team
    [Field(5)] public int iErrorCode; // 0 on success
    [Field(6)] public List<GlobalPlayer>? kHelper; // helpers offered
}
