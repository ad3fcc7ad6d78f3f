using Shared;

namespace velmorprotocol;

/// <summary>The loot at one position of a treasure box.</summary>
[Message(499)]
public sealed class OneBoxLoot
{
    [Always(1)] public int idx;
    [Field(2)] public List<MailGoods>? kLootResource;
}
