using Shared;

namespace velmorprotocol;

/// <summary>Reply to a save.</summary>
[Message(439)]
public sealed class SCSetBattleTroop
{
    [Field(1)] public int battleType; // EBattleType
    [Field(2)] public TroopData? troopData; // the saved troop as the server keeps it
}
