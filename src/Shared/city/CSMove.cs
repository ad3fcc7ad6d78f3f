using Shared;

namespace velmorprotocol;

[Message(15)]
public sealed class CSMove
{
    [Always(1)] public int prototype;
    [Always(2)] public float posx; // the player's current position, x
    [Always(3)] public float posz; // the player's current position, z (the ground plane is x-z)
    [Always(4)] public float destposx; // the destination of the player's walk, x
    [Always(5)] public float destposz; // the destination of the player's walk, z
    [Always(6)] public int mapid;
}
