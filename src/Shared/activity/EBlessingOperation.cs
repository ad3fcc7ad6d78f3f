namespace Shared;

/// <summary>What a player asks of a celebration; the answer says which it answers.</summary>
public enum EBlessingOperation
{
    Open = 0,
    Send = 1,
    Accept = 2,

    /// <summary>Looks for other blessings.</summary>
    Refresh = 3,

    /// <summary>How many looks are free by now.</summary>
    FreeLooks = 4,
}
