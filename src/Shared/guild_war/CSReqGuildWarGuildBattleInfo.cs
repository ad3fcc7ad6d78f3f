using Shared;

namespace velmorprotocol;

[Message(295)]
public sealed class CSReqGuildWarGuildBattleInfo
{
    [Always(1)] public uint guild_id; // guild asked for
}
