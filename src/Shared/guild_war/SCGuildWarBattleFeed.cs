using Shared;

namespace velmorprotocol;

[Message(310)]
public sealed class SCGuildWarBattleFeed
{
    [Always(1)] public uint guild_id_a; // guild of side a
    [Always(2)] public uint guild_id_b; // guild of side b
    [Field(3)] public List<GuildWarBattleFeed>? feeds; // feed entries
}
