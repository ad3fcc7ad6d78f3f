using Shared;

namespace velmorprotocol;

/// <summary>One remote player's new walk target.</summary>
[Message(9)]
public sealed class SCViewPositionDiffData
{
    [Always(1)] public int playerid; // the remote player's id
    [Always(2)] public float destposx; // destination x
    [Always(3)] public float destposz; // destination z
    [Field(4)] public int zhanLevel;
}
