using Shared;

namespace velmorprotocol;

/// <summary>The short description of a player's troop shown in player-against-player lists.</summary>
[Message(133)]
public sealed class TroopAbstract
{
    [Field(1)] public uint pid;
    [Field(2)] public int zhanli; // the troop's combat power
    [Field(3)] public string? pname;
    [Field(4)] public string? sname;
    [Field(5)] public string? head;
    [Field(6)] public List<int>? csvid; // table ids of the troop's commander cards
    [Field(7)] public int serverid;
    [Field(8)] public string? tname; // the name of the troop plan
    [Field(9)] public List<int>? cardskinid; // the skins of those commander cards, in the same order
}
