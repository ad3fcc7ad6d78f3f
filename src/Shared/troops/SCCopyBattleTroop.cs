using Shared;

namespace velmorprotocol;

[Message(438)]
public sealed class SCCopyBattleTroop
{
    [Field(1)] public int iBattleType;
    [Field(2)] public List<TroopData>? troopData;
}
