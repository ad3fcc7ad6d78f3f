using Shared;

namespace velmorprotocol;

/// <summary>The feed of a pairing.</summary>
[Message(362)]
public sealed class SCGlobalWarBattleFeed
{
    [Always(1)] public uint room_id_a;
    [Always(2)] public uint room_id_b;
    [Field(3)] public List<GlobalWarBattleFeed>? feeds; // the entries, in the server's order
}
