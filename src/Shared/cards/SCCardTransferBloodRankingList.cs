using Shared;

namespace velmorprotocol;

[Message(266)]
public sealed class SCCardTransferBloodRankingList
{
    [Field(1)] public uint version; // list version
    [Field(2)] public List<CardTransferBloodRankingNode>? rankings; // rows
}
