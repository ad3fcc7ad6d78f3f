using Shared;

namespace velmorprotocol;

/// <summary>Save one battle troop.</summary>
[Message(435)]
public sealed class CSSetBattleTroop
{
    [Field(1)] public int battleType; // EBattleType
    [Field(2)] public int troopIndex; // troop (plan) index
    [Field(3)] public List<TroopWarrior>? troopWarrior; // warriors in order
    [Field(4)] public int jianghunIndex; // general-soul choice of the troop
    [Field(5)] public List<TroopEquip>? troopEquip; // war equipment in order
}
