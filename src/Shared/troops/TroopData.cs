using Shared;

namespace velmorprotocol;

[Message(432)]
public sealed class TroopData
{
    [Field(1)] public int iTroopIndex; // troop index of the battle troop
    [Field(2)] public TroopAbstract? abstractTroop; // names, commander card ids and skins of the troop
    [Field(3)] public BattleTroop? battleTroop; // power, warriors and equipment of the troop
}
