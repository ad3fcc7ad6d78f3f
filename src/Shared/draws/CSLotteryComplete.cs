using Shared;

namespace velmorprotocol;

/// <summary>The cards of a large draw were seen. Its body is one empty text.</summary>
[Message]
public sealed class CSLotteryComplete
{
    [Field(1)] public string? text;
}
