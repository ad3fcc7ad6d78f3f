using Shared;

namespace velmorprotocol;

[Message(309)]
public sealed class CSReqGuildWarBattleFeed
{
    [Always(1)] public uint guild_id_a; // guild of side a
    [Always(2)] public uint guild_id_b; // guild of side b
}
