using Shared;

namespace velmorprotocol;

[Message(269)]
public sealed class SCCardTransferBloodFeedList
{
    [Field(1)] public uint version; // list version
    [Field(2)] public List<CardTransferBloodNode>? cur_list; // entries
    [Field(3)] public ulong global_blood; // blood of all players
    [Field(4)] public ulong global_card_soul; // card soul of all players
}
