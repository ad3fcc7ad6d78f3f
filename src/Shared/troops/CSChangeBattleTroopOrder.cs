using Shared;

namespace velmorprotocol;

/// <summary>Reorder the battle troops of a battle type.</summary>
[Message(436)]
public sealed class CSChangeBattleTroopOrder
{
    [Field(1)] public int iBattleType; // EBattleType
    [Field(2)] public List<int>? iOrder; // the new order, as troop indices
}
