using Shared;

namespace velmorprotocol;

[Message(455)]
public sealed class ItemBag
{
    [Field(1)] public int iBagType;
    [Field(2)] public List<Item>? kItems; // the items of the bag
}
