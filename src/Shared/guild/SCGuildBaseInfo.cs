using Shared;

namespace velmorprotocol;

[Message(219)]
public sealed class SCGuildBaseInfo
{
    [Field(1)] public GuildDetailInfo? guild_info;
}
