namespace Shared;

/// <summary>What an inheritance hands over.</summary>
public enum ECardSmritiType
{
    CST_NORMAL = 1,
    CST_STONE_RETURN = 2,
    CST_JUEXING_CHANGE = 3,
    CST_STONES = 4,
    CST_NORMAL_AND_STONES = 5,
}
