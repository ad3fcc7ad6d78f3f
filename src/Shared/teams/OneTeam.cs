using Shared;

namespace velmorprotocol;

/// <summary>One general team.</summary>
[Message(471)]
public sealed class OneTeam
{
    [Field(1)] public int iId; // team id
    [Field(2)] public List<TeamMember>? kMembers; // the seats
    [Field(3)] public uint uiAutoDisbandTime; // server time at which the team disbands by itself
    [Field(4)] public int iLevel; // level table id of the team battle
    [Field(5)] public int iZhanliLimit; // power a player needs to join
    [Field(6)] public bool bIsSecret; // the team is private
    [Field(7)] public int iInviter;
}
