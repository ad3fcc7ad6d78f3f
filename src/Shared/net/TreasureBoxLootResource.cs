using Shared;

namespace velmorprotocol;

/// <summary>The loot of one treasure box.</summary>
[Message(500)]
public sealed class TreasureBoxLootResource
{
    [Always(1)] public int nTreasurebox;
    [Field(2)] public List<OneBoxLoot>? loot;
}
