using Shared;

namespace velmorprotocol;

[Message(228)]
public sealed class SCGetGuildTech
{
    [Always(1)] public uint guild_tech_level;
}
