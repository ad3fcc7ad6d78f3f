using Shared;

namespace velmorprotocol;

/// <summary>Asks for the feed of a pairing.</summary>
[Message(361)]
public sealed class CSReqGlobalWarBattleFeed
{
    [Always(1)] public uint room_id_a; // room a (red)
    [Always(2)] public uint room_id_b; // room b (blue)
}
