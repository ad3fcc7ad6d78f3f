using Shared;

namespace velmorprotocol;

[Message(325)]
public sealed class SSNotifyGuildWarBattleRlt
{
    [Field(1)] public SCNotifyGuildWarBattleRlt? battle_rlt_info; // the notification to pass on
    [Field(2)] public uint guild_id_a; // guild of side a
    [Field(3)] public uint guild_id_b; // guild of side b
    [Field(4)] public uint guild_war_idx; // season number
    [Field(5)] public uint round_idx;
}
