namespace Shared;

/// <summary>How a raid on the player's estates ended.</summary>
public enum ERaidResult
{
    Lost = 1,
    Held = 2,
}

/// <summary>Whom a player wants to plunder.</summary>
public enum EPlunderTarget
{
    Anybody = 1,

    /// <summary>Somebody from the log of raids.</summary>
    Raider = 2,
}
