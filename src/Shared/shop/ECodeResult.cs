namespace Shared;

/// <summary>What came of a gift code.</summary>
public enum ECodeResult
{
    Accepted = 0,
    Unknown = -1,
    UsedBefore = -2,
}
