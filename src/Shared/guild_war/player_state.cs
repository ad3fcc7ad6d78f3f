namespace Shared;

/// <summary>What a player does on a war map.</summary>
public enum player_state
{
    STATE_IDLE = 0,
    STATE_FIGHTING = 1,
    STATE_RESTING = 2,
    STATE_CONQUERING = 3,
    STATE_DEAD = 4,
    STATE_KICK_TO_HOME = 5,
}
