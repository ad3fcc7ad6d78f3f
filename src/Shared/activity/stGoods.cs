using Shared;

namespace velmorprotocol;

[Message(59)]
public sealed class stGoods
{
    [Field(1)] public int goodType;
    [Field(2)] public int count; // amount
    [Field(3)] public List<int>? param; // the reward's parameters (such as an item id)
}
