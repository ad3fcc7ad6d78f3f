using Shared;

namespace velmorprotocol;

/// <summary>The cards shown on the levels of one mode.</summary>
[Message(167)]
public sealed class RuneLevelShowInfo
{
    [Field(1)] public List<int>? kLevels; // level indices (from 0)
    [Field(2)] public List<int>? kShowCards; // card table ids, one per entry of kLevels at the same index
    [Field(3)] public int iType; // the mode
}
