using Shared;

namespace velmorprotocol;

[Message(437)]
public sealed class SCLoadBattleTroop
{
    [Field(1)] public int iBattleType; // EBattleType of the troops
    [Field(2)] public List<TroopData>? troopData; // the troops in order
}
