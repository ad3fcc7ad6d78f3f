namespace Shared;

/// <summary>What happens at a building of a war map.</summary>
public enum building_state
{
    BUILDING_IDLE = 0,
    BUILDING_BATTLING = 1,
    BUILDING_CONQUERING = 2,
}
