using Shared;

namespace velmorprotocol;

[Message(69)]
public sealed class SCRechargeReward
{
    [Always(1)] public int prototype;
    [Always(2)] public int rspType;
    [Field(3)] public List<SCShopCardData>? cards;
    [Always(4)] public int totalRecharge;
}
