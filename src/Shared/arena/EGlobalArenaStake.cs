namespace Shared;

/// <summary>What has become of a bet or a cheer in the grand arena.</summary>
public enum EGlobalArenaStake
{
    Open = 0,
    Won = 1,
    Lost = 2,

    /// <summary>The reward was fetched.</summary>
    Taken = 3,
}
