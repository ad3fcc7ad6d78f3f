namespace Shared;

/// <summary>What wins a master level: the extra warriors live, fall, or deal or take their share of the damage.</summary>
public enum MasterLevelWinType
{
    LIVE = 1,
    DIE = 2,
    OUTPUT = 3,
    INPUT = 4,
}
