using Shared;

namespace velmorprotocol;

[Message(226)]
public sealed class SCDismissGuild
{
    [Always(1)] public uint cur_guild_id; // the dissolved guild
}
