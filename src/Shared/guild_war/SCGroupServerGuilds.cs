using Shared;

namespace velmorprotocol;

[Message(286)]
public sealed class SCGroupServerGuilds
{
    [Field(1)] public List<GuildWarSingleServerGuilds>? server_guilds; // one entry per server of the group
}
