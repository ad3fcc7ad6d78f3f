using Shared;

namespace velmorprotocol;

[Message(293)]
public sealed class CSReqGuildWarPairInfo
{
    [Always(1)] public uint guild_id; // guild whose pairings are asked for
    [Always(2)] public uint server_id; // that guild's server
}
