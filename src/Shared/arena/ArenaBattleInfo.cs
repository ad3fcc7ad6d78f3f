using Shared;

namespace velmorprotocol;

/// <summary>Summary of a matched opponent.</summary>
[Message(162)]
public sealed class ArenaBattleInfo
{
    [Always(1)] public int iType;
    [Always(2)] public int iParam; // opponent's player id
    [Always(3)] public int iZhanli; // opponent's combat power
    [Always(4)] public int iArenaLevel; // opponent's arena level (CSVArenaLevel id)
    [Field(5)] public string? strName; // opponent's name
    [Field(6)] public List<int>? iCardID; // card table ids of the opponent's generals
    [Field(7)] public List<int>? iCardAdvLevel; // advance level of each of those generals, same order
    [Field(8)] public List<OneCard>? kTroopInfo; // full card records of those generals, same order
}
