using Shared;

namespace velmorprotocol;

/// <summary>A group id with its group of pairs.</summary>
[Message(3)]
public sealed class ValueGroupInfo
{
    [Field(1)] public int groupID;
    [Field(2)] public ValueGroup? valueGroup;
}
