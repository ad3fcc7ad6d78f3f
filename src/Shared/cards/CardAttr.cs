using Shared;

namespace velmorprotocol;

/// <summary>One attribute group of a SingleCard.</summary>
[Message(200)]
public sealed class CardAttr
{
    [Field(1)] public int iWuli; // force (CA_Wuli)
    [Field(2)] public int iZhili; // intelligence (CA_Zhili)
    [Field(3)] public int iBingli; // troops (CA_Bingli)
}
