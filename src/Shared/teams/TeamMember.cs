using Shared;

namespace velmorprotocol;

/// <summary>One seat of a general team.</summary>
[Message(470)]
public sealed class TeamMember
{
    [Field(1)] public GlobalPlayer? kPlayerBase;
    [Field(2)] public int iState; // member state
    [Field(3)] public int iPos; // seat 0..2
    [Field(4)] public bool bIsCaptain; // the member leads the team
    [Field(5)] public PVPRegister? bTroop; // the member's registered troop
    [Field(6)] public bool isMercenary; // a hired mercenary rather than a player
}
