using Shared;

namespace velmorprotocol;

[Message(291)]
public sealed class CSReqGuildWarInfo
{
    [Always(1)] public uint guild_id; // guild whose war is asked for
    [Always(2)] public uint server_id; // that guild's server
}
