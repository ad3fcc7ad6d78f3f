using Shared;

namespace velmorprotocol;

[Message(218)]
public sealed class SCApplyGuild
{
    [Always(1)] public uint guild_id;
    [Always(2)] public uint status; // state of the application
}
