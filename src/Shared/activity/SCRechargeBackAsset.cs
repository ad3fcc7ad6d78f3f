using Shared;

namespace velmorprotocol;

[Message(203)]
public sealed class SCRechargeBackAsset
{
    [Always(1)] public int iFirstActivityID; // id of the first-recharge-back activity
    [Always(2)] public bool bRecharged; // the player has recharged during that activity
    [Always(3)] public int iAcitivityID; // id of the recharge-back activity
    [Field(4)] public byte[]? bitFlag; // tier flags
}
