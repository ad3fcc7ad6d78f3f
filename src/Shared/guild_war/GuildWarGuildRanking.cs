using Shared;

namespace velmorprotocol;

/// <summary>One guild's place.</summary>
[Message(326)]
public sealed class GuildWarGuildRanking
{
    [Field(1)] public uint guild_id;
    [Field(2)] public uint rank; // place
}
