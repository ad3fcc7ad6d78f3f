using Shared;

namespace velmorprotocol;

/// <summary>The market message.</summary>
[Message(453)]
public sealed class SCSMarketInfo
{
    [Field(1)] public List<int>? iOpenSmarketIds; // ids of the markets open to the player now
    [Field(2)] public SCSMarket? market; // the market this message describes
}
