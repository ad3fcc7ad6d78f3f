using Shared;

namespace velmorprotocol;

/// <summary>Changed players.</summary>
[Message(366)]
public sealed class SCGlobalWarNotifyPlayerState
{
    [Field(1)] public List<GlobalWarPlayerState>? player_state; // the changed players
    [Always(2)] public uint room_id_a; // room a of the pairing
    [Always(3)] public uint room_id_b; // room b of the pairing
}
