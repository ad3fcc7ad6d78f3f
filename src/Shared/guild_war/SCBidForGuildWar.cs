using Shared;

namespace velmorprotocol;

[Message(276)]
public sealed class SCBidForGuildWar
{
    [Always(1)] public uint bid_count; // amount bid
}
