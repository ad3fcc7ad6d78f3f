using Shared;

namespace velmorprotocol;

[Message(426)]
public sealed class GiftPackageBuyCountReset
{
    [Always(1)] public int nPackageID;
}
