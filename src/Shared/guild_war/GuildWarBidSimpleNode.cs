using Shared;

namespace velmorprotocol;

/// <summary>One guild's bid.</summary>
[Message(272)]
public sealed class GuildWarBidSimpleNode
{
    [Field(1)] public uint guild_id;
    [Field(2)] public string? name; // guild name
    [Field(3)] public uint bid_count; // the guild's bid
}
