using Shared;

namespace velmorprotocol;

/// <summary>One fighter of a siege battle.</summary>
[Message(406)]
public sealed class CCBattleCreature
{
    [Field(1)] public int playerId; // player id of the fighter
    [Field(2)] public int miliType; // military type of the fighter's troop, 0 to 12
    [Field(3)] public int maxBingli; // troop strength at full
    [Field(4)] public int bingli; // troop strength at the start of the battle
    [Field(5)] public string? playerName;
    [Field(6)] public int posX; // start position on the battlefield
    [Field(7)] public int posY; // start position on the battlefield
    [Field(8)] public int zhanli; // combat power
}
