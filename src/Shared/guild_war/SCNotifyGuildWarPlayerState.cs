using Shared;

namespace velmorprotocol;

/// <summary>Players whose state changed.</summary>
[Message(314)]
public sealed class SCNotifyGuildWarPlayerState
{
    [Field(1)] public List<GuildWarPlayerState>? player_state; // changed players
    [Always(2)] public uint guild_id_a; // guild of side a
    [Always(3)] public uint guild_id_b; // guild of side b
}
