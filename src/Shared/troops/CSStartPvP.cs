using Shared;

namespace velmorprotocol;

/// <summary>Start of a plunder battle.</summary>
[Message(103)]
public sealed class CSStartPvP
{
    [Always(2)] public int nid; // level id of the target the formation screen fights
}
