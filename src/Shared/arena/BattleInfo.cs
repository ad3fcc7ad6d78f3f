using Shared;

namespace velmorprotocol;

/// <summary>One player-against-player or server-given battle with its outcome.</summary>
[Message(136)]
public sealed class BattleInfo
{
    [Field(1)] public uint pid;
    [Field(2)] public string? bid; // battle id
    [Field(3)] public int time;
    [Field(4)] public int type;
    [Field(5)] public int iround; // the number of rounds resolved when the battle ended
    [Field(6)] public int iGetStar; // the stars gained
    [Field(7)] public int checkresult;
    [Field(8)] public bool bWin; // the red side (the player's side) won
    [Field(9)] public List<int>? iparam; // integers whose meaning depends on the battle type
    [Field(10)] public BattleData? battledata; // the battle's inputs
    [Field(11)] public BattleAbstract? battleabs; // the battle's summary
    [Field(12)] public List<long>? battleDamage;
}
