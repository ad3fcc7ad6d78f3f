using Shared;

namespace velmorprotocol;

/// <summary>System-limit flags.</summary>
[Message(90)]
public sealed class LimitAsset
{
    [Field(1)] public byte[]? bitFlag; // open flags of the system limits indexed by ELimitIndex
    [Field(2)] public List<int>? IntFlag; // values indexed by ELimitIntIndex: LII_TroopCount 0, LII_CardUpgrade 1
    [Field(3)] public byte[]? rewardFlag; // reward flags by ELimitIndex, same bit layout
}
