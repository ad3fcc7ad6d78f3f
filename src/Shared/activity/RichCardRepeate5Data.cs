using Shared;

namespace velmorprotocol;

[Message(481)]
public sealed class RichCardRepeate5Data
{
    [Field(1)] public int RichCardType;
    [Field(2)] public int ActivityCacheId; // the rich card activity's id
    [Field(3)] public int ZhanRatio; // combat-power bonus in thousandths
    [Field(4)] public int ArenaRatio; // top-arena bonus in thousandths
    [Field(5)] public List<int>? Luck; // luck multiplier of each battle of the sweep, in battle order
}
