using Shared;

namespace velmorprotocol;

/// <summary>A list of mercenaries.</summary>
[Message(480)]
public sealed class MercenaryList
{
    [Field(1)] public List<MercenaryItem>? kItems;
}
