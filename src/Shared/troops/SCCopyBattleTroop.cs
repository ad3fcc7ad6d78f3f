using Shared;

namespace velmorprotocol;

[Message(438)]
public sealed class SCCopyBattleTroop
{
    [Field(1)] public int dstBattleType;
    [Field(2)] public List<TroopData>? troopData;
}
