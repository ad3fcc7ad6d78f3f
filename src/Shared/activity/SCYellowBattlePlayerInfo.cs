using Shared;

namespace velmorprotocol;

[Message(194)]
public sealed class SCYellowBattlePlayerInfo
{
    [Always(1)] public int nFatigue;
    [Always(2)] public int nKilledWarriors;
    [Field(3)] public int nLeftTime; // seconds of forced rest left
}
