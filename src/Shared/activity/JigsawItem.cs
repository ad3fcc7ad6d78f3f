using Shared;

namespace velmorprotocol;

/// <summary>One picture.</summary>
[Message(476)]
public sealed class JigsawItem
{
    [Field(1)] public uint iJigsawId;
    [Field(2)] public uint iCurCell; // the cell lit last, 0 for none
}
