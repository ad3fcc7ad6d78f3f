using Shared;

namespace velmorprotocol;

/// <summary>Copy troops into a battle type.</summary>
[Message(434)]
public sealed class CSCopyBattleTroop
{
    [Field(1)] public int dstBattleType;
    [Field(2)] public List<int>? troopIndex;
}
