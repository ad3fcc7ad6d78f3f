using Shared;

namespace velmorprotocol;

/// <summary>Passes the training of one card to another.</summary>
[Message(61)]
public sealed class CSCardSmritiRequest
{
    [Always(1)] public int nOutCardGuid; // card that gives
    [Always(2)] public int nInCardGuid; // card that receives
    [Always(3)] public int nSmritiLevel;
    [Field(4)] public int nSmritiType; // smriti type (ECardSmritiType)
}
