using Shared;

namespace velmorprotocol;

[Message(296)]
public sealed class GuildWarBattleRlt
{
    [Always(1)] public uint server_id; // opponent's server
    [Always(2)] public uint guild_id; // opponent guild
    [Field(3)] public string? guild_name; // opponent guild's name
    [Always(4)] public uint battle_rlt; // result against that guild
}
