namespace Shared;

/// <summary>What a player asks about a weapon spirit.</summary>
public enum ESpiritOperation
{
    /// <summary>The spirit, a weapon and its slot follow.</summary>
    Bind = 1,
    TakeOff = 2,
    Raise = 3,
}

/// <summary>Which spirits a message lists.</summary>
public enum ESpiritList
{
    All = 0,

    /// <summary>Those that are new or changed.</summary>
    Changed = 1,
    Gone = 2,
}
