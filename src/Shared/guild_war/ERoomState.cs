namespace Shared;

/// <summary>The state of the player's team room.</summary>
public enum ERoomState
{
    ERS_NoTeam = 0,
    ERS_TeamReady = 1,
    ERS_TeamJoin = 2,
    ERS_TeamFight = 3,
    ERS_TeamPunish = 4,
}
