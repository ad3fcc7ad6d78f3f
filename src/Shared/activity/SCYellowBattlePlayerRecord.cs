using Shared;

namespace velmorprotocol;

[Message(192)]
public sealed class SCYellowBattlePlayerRecord
{
    [Always(1)] public int nRank;
    [Field(2)] public string? sName;
    [Always(3)] public int nKilledWarriors;
}
