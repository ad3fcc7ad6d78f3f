using Shared;

namespace velmorprotocol;

[Message(287)]
public sealed class CSReqGlobalGuildInfo
{
    [Always(1)] public uint guild_id; // guild whose leader is asked for
}
