using Shared;

namespace velmorprotocol;

/// <summary>One stage of a division.</summary>
[Message(484)]
public sealed class MatchStageInfo
{
    [Field(1)] public List<MatchInfo>? kMatchInfo;
}
