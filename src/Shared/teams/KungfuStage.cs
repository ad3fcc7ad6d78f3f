namespace Shared;

/// <summary>How far a player is in his run: the iState of his record.</summary>
public enum KungfuStage
{
    /// <summary>No run.</summary>
    Idle = 0,
    PicksCards = 1,
    PicksWeapons = 2,

    /// <summary>He may arrange his troops, and look for an opponent.</summary>
    Ready = 3,
    Searches = 4,

    /// <summary>He sits in a room with an opponent.</summary>
    Meets = 5,

    /// <summary>The run is over, and its chest waits.</summary>
    Over = 6,
}
