using Shared;

namespace velmorprotocol;

/// <summary>Where the player stands.</summary>
[Message(202)]
public sealed class SCPositionAsset
{
    [Always(1)] public int iMapID; // the scene (ELevel value) of the map where the player stands
    [Always(2)] public float x; // x position on that map
    [Always(3)] public float y; // y position on that map
}
