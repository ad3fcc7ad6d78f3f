using Shared;

namespace velmorprotocol;

[Message(477)]
public sealed class JigsawInfo
{
    [Field(1)] public List<JigsawItem>? items;
}
