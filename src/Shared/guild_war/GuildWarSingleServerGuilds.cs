using Shared;

namespace velmorprotocol;

[Message(285)]
public sealed class GuildWarSingleServerGuilds
{
    [Always(1)] public uint server_id;
    [Field(2)] public List<GuildWarGuildSimpleInfo>? guilds; // the server's guilds in the war
}
