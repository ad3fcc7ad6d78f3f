using Shared;

namespace velmorprotocol;

/// <summary>A city's state.</summary>
[Message(492)]
public sealed class GlobalBossCity
{
    [Always(1)] public int nid;
    [Always(2)] public int nistate; // city state: 0, 1, or 2 held
    [Always(3)] public double dnowhp; // current hit points
    [Always(4)] public bool bcanattack; // the player may attack the city now
    [Field(5)] public GameEvent? player_data;
}
