using Shared;

namespace velmorprotocol;

[Message(207)]
public sealed class SCGiftPackgeAsset
{
    [Field(1)] public bool autoSend;
    [Field(2)] public List<SCGiftPackageItem>? giftItems;
}
