using Shared;

namespace velmorprotocol;

[Message(223)]
public sealed class SCQuitGuild
{
    [Always(1)] public uint guild_id;
}
