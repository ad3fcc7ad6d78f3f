using Shared;

namespace velmorprotocol;

/// <summary>The summary of a fought battle.</summary>
[Message(134)]
public sealed class BattleAbstract
{
    [Field(1)] public string? id; // battle id
    [Field(2)] public bool bwin;
    [Field(3)] public int time;
    [Field(4)] public TroopAbstract? attack; // the attacking troop
    [Field(5)] public TroopAbstract? defence; // the defending troop
    [Field(6)] public int masterserverid;
}
