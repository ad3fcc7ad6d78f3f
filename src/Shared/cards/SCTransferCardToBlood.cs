using Shared;

namespace velmorprotocol;

/// <summary>The result of turning cards into blood.</summary>
[Message(264)]
public sealed class SCTransferCardToBlood
{
    [Field(1)] public uint blood; // blood gained
    [Field(2)] public uint card_soul; // card soul gained
    [Field(3)] public uint is_crit;
    [Field(4)] public List<uint>? card_guids; // guids of the cards transferred
    [Field(5)] public ulong global_blood; // blood of all players together
    [Field(6)] public ulong global_card_soul; // card soul of all players together
}
