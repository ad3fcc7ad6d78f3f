using Shared;

namespace velmorprotocol;

[Message(306)]
public sealed class CSReqGuildWarRoundGlobalPlayerRanking
{
    [Always(1)] public uint guild_id_a; // guild of side a
    [Always(2)] public uint guild_id_b; // guild of side b
    [Always(3)] public uint round_idx;
}
