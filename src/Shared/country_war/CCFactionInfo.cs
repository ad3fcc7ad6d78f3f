using Shared;

namespace velmorprotocol;

/// <summary>The player's own faction.</summary>
[Message(408)]
public sealed class CCFactionInfo
{
    [Field(1)] public int faction;
    [Field(2)] public CCPlayer? king;
    [Field(3)] public CCPlayer? minister;
    [Field(4)] public CCPlayer? commander;
    [Field(5)] public string? declare;
    [Field(6)] public List<int>? tagAttackCitys; // city ids that the officers marked for attack
    [Field(7)] public List<int>? tagDefenceCitys; // city ids that the officers marked for defence
    [Field(8)] public List<int>? allyCitys; // ids of the robber cities allied with the faction
    [Field(9)] public float impeachRate; // share of impeachment votes against the king
}
