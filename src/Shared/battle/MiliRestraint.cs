using Shared;

namespace velmorprotocol;

/// <summary>How the military types restrain each other, row by row.</summary>
[Message(115)]
public sealed class MiliRestraint
{
    [Field(1)] public List<float>? row0;
    [Field(2)] public List<float>? row1;
    [Field(3)] public List<float>? row2;
}
