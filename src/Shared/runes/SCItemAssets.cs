using Shared;

namespace velmorprotocol;

/// <summary>The item assets.</summary>
[Message(457)]
public sealed class SCItemAssets
{
    [Field(1)] public List<ItemBag>? kBags; // the bags concerned
    [Field(2)] public int iOpType; // the operation behind the message, an ITEM_OP_TTYPE
    [Field(3)] public bool bSpecialEffect; // show the special effect
    [Field(4)] public List<RuneSuit>? kSuits; // the rune suits (rune plans)
}
