using Shared;

namespace velmorprotocol;

/// <summary>The plunder target that the server found.</summary>
[Message(102)]
public sealed class SCPvPInfo
{
    [Always(2)] public int nid; // id of the match
    [Field(3)] public int battleType;
    [Field(4)] public int ntargetplayerid;
    [Field(5)] public int force; // target's total force
    [Field(6)] public int intelligence; // target's total intelligence
    [Field(7)] public int troops; // target's total troops
    [Field(8)] public int resourcevalue; // card souls the plunder yields
    [Field(9)] public string? strName; // target's name
    [Field(10)] public List<SPvPWarriorInfo>? kWarriorInfo; // target's warriors
    [Field(11)] public SCPvpPlunderInfo? targetPlunderInfo; // target's running task, whose rewards the fight screen also offers
}
