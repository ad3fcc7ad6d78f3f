using Shared;

namespace velmorprotocol;

[Message(68)]
public sealed class SCShopCardData
{
    [Always(1)] public int cardStatus;
    [Always(2)] public int goodsid;
    [Always(3)] public int guid;
    [Always(4)] public int cardID;
    [Always(5)] public int cardLevel;
    [Always(6)] public int cardAdvLevel;
    [Always(7)] public int consumeCount;
}
