using Shared;

namespace velmorprotocol;

/// <summary>Load the battle troops of a battle type.</summary>
[Message(433)]
public sealed class CSLoadBattleTroop
{
    [Field(1)] public int iBattleType; // EBattleType
    [Field(2)] public List<int>? iTroopIndex; // troop indices asked for, in order
}
