using Shared;

namespace velmorprotocol;

/// <summary>One reward of a lottery.</summary>
[Message(148)]
public sealed class OneAttachment
{
    [Always(1)] public int iType; // reward type (ERewardType)
    [Always(2)] public int iCount;
    [Field(3)] public List<int>? iParam; // reward parameters
}
