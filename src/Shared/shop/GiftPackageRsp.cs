using Shared;

namespace velmorprotocol;

[Message(425)]
public sealed class GiftPackageRsp
{
    [Always(1)] public int nPackageID;
}
