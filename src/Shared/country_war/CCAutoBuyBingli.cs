/*
 * CCGroupInfo carries this state too, as its autoBuyBingli, so changing a field number here also
 * changes that message.
 */
using Shared;

namespace velmorprotocol;

/// <summary>Automatic troop purchase.</summary>
[Message(402)]
public sealed class CCAutoBuyBingli
{
    [Field(1)] public int autoBuyBingliInitCount; // purchases ordered
    [Field(2)] public int autoBuyBingliFinishCount; // purchases done
    [Field(3)] public int autoTotalZhangong;
    [Field(4)] public int autoTotalDamage;
    [Field(5)] public float autoBuyBingliGate;
}
