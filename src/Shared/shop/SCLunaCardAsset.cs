using Shared;

namespace velmorprotocol;

[Message(205)]
public sealed class SCLunaCardAsset
{
    [Field(1)] public List<SCLunaCardData>? kLunaCardDatas;
}
