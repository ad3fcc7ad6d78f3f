using Shared;

namespace velmorprotocol;

[Message(216)]
public sealed class SCCreateGuild
{
    [Field(1)] public GuildDetailInfo? guild_info; // the new guild
}
