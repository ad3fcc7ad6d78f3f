using Shared;

namespace velmorprotocol;

/// <summary>One row of the ranking.</summary>
[Message(265)]
public sealed class CardTransferBloodRankingNode
{
    [Field(1)] public uint ranking; // place
    [Field(2)] public uint uid;
    [Field(3)] public uint total_blood;
    [Field(4)] public uint server_id;
    [Field(5)] public string? name;
}
