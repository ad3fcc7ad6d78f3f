using Shared;

namespace velmorprotocol;

/// <summary>One defending general of a PvP target.</summary>
[Message(100)]
public sealed class SPvPWarriorInfo
{
    [Always(1)] public int csvcardid; // card table id
    [Always(2)] public int ilevel;
    [Always(3)] public int iLevelAdvance;
    [Always(4)] public int iZhanli; // combat power
    [Field(5)] public OneCard? kTroopInfo; // full card record of the general
}
