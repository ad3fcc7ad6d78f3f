using Shared;

namespace velmorprotocol;

[Message(424)]
public sealed class GiftPackageReq
{
    [Always(1)] public int nPackageID;
}
