using Shared;

namespace velmorprotocol;

[Message(33)]
public sealed class SCDataSpirit
{
    [Always(1)] public int type; // kind of the sync
    [Field(2)] public List<SpiritItem>? items; // the spirits
}
