namespace Shared;

/// <summary>How the player stands to his country.</summary>
public enum ECCMyFactionState
{
    E_CC_MFS_NORMAL = 0,
    E_CC_MFS_DEAD = 1,
    E_CC_MFS_JOINSZ = 2,
    E_CC_MFS_BESZ = 3,
}
