using Shared;

namespace velmorprotocol;

/// <summary>The opponent of the next dungeon fight.</summary>
[Message(165)]
public sealed class RuneLevelBattleInfo
{
    [Field(1)] public int iType; // the mode
    [Field(2)] public int iLevel; // index (from 0) of the level to be fought
    [Field(3)] public int iParam; // the level id that the formation scene is opened with
    [Field(4)] public int iZhanli; // a power figure
    [Field(5)] public string? strName;
    [Field(6)] public PVPRegister? kTroopInfo; // a troop record
}
