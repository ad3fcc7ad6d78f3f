namespace Shared;

/// <summary>What became of a player's wish for another name.</summary>
public enum ENameResult
{
    Taken = 0,
    NotAllowed = 1,
    Changed = 2,
}

/// <summary>What a player has said when he was asked to rate the game.</summary>
public enum ERating
{
    Unasked = 0,
    Accepted = 2,
}
