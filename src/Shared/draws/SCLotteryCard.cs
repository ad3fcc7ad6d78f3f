using Shared;

namespace velmorprotocol;

/// <summary>Draw reply.</summary>
[Message(53)]
public sealed class SCLotteryCard
{
    [Always(1)] public int prototype;
    [Always(2)] public int realcardguid;
    [Field(3)] public List<OneCard>? lieCard; // the cards of the draw
}
