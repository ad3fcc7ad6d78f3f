using Shared;

namespace velmorprotocol;

/// <summary>Draw request of every draw type but the mixer and sheet draws.</summary>
[Message(52)]
public sealed class CSLotteryCard
{
    [Always(1)] public int prototype;
    [Always(2)] public int lotteryType;
    [Field(3)] public int times; // number of draws (1, 5, or what the page asks for)
}
