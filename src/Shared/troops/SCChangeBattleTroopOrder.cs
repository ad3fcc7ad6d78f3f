using Shared;

namespace velmorprotocol;

[Message(440)]
public sealed class SCChangeBattleTroopOrder
{
    [Field(1)] public int iBattleType;
    [Field(2)] public List<TroopData>? troopData;
}
