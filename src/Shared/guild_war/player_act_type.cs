namespace Shared;

/// <summary>What a player can order on a war map.</summary>
public enum player_act_type
{
    ACT_BUILDING_VIEW = 0,
    ACT_BUILDING_DEPLOY = 1,
    ACT_BUILDING_MOVE_TO = 2,
    ACT_KICKOFF = 3,
    ACT_CONTINUE_MOVE = 4,
    ACT_GO_BACK = 5,
}
