using Shared;

namespace velmorprotocol;

/// <summary>A player's arena troops and their order.</summary>
[Message(488)]
public sealed class GlobalArenaTroops
{
    [Field(1)] public List<SCDataTroops>? kTroops;
    [Field(2)] public List<int>? nTroopOrder;
}
