using Shared;

namespace velmorprotocol;

[Message(67)]
public sealed class CSReqShopBuy
{
    [Always(1)] public int prototype;
    [Always(2)] public int goodstype;
    [Field(3)] public string? goodsid;
}
