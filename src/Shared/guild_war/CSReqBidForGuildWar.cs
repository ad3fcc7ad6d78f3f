using Shared;

namespace velmorprotocol;

[Message(275)]
public sealed class CSReqBidForGuildWar
{
    [Always(1)] public uint op_type; // operation kind
    [Always(2)] public uint bid_count; // amount to bid
}
