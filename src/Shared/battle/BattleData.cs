using Shared;

namespace velmorprotocol;

/// <summary>The inputs of one battle.</summary>
[Message(124)]
public sealed class BattleData
{
    [Field(1)] public string? id; // the battle's id (names the battle record)
    [Field(2)] public int type; // battle type (EBattleType)
    [Field(3)] public int runmode;
    [Field(4)] public int limitround; // round limit handed to the library
    [Field(5)] public int randnum; // seed of the fight
    [Field(6)] public BattleTroop? attack; // the red side (ESide 0)
    [Field(7)] public BattleTroop? defence; // the blue side (ESide 1)
    [Field(8)] public BattleTroop? npc; // the neutral side (ESide 2), absent in most battles
    [Field(9)] public bool fromwin; // set after the fight
    [Field(10)] public List<ExtraStarConditional>? starcond; // conditions for the extra star
    [Field(100)] public int rules; // by which it was fought; 0 when nobody noted it
}
