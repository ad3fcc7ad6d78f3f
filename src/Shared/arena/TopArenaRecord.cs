using Shared;

namespace velmorprotocol;

/// <summary>One battle of the player's record list.</summary>
[Message(467)]
public sealed class TopArenaRecord
{
    [Field(1)] public BattleData? kBattleData; // the battle's input, replayable
    [Field(2)] public int iScore;
    [Field(3)] public bool bIsRead; // the player has seen this record
}
