using Shared;

namespace velmorprotocol;

/// <summary>A message for several players, on its way between servers.</summary>
[Message(8)]
public sealed class SSMultiCastMessage
{
    [Field(1)] public List<uint>? player_id; // the players the message goes to
    [Field(2)] public byte[]? byteMSG; // the serialized message
}
