using Shared;

namespace velmorprotocol;

[Message(321)]
public sealed class SSNotifyGuildWarPlayerState
{
    [Field(1)] public SCNotifyGuildWarPlayerState? player_state_info; // the notification to pass on
    [Field(2)] public uint guild_id_a; // guild of side a
    [Field(3)] public uint guild_id_b; // guild of side b
}
