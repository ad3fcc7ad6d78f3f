using Shared;

namespace velmorprotocol;

/// <summary>One line of the bid history.</summary>
[Message(273)]
public sealed class GuildWarBidFeedNode
{
    [Field(1)] public string? name; // name shown in the bid history
    [Field(2)] public uint bid_count; // amount of that bid
}
