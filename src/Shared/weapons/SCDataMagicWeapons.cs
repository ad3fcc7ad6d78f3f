using Shared;

namespace velmorprotocol;

[Message(31)]
public sealed class SCDataMagicWeapons
{
    [Field(1)] public List<OneMagicWeapon>? weapons;
    [Field(2)] public List<OneAttachment>? lotReslist; // rewards that come with a lottery
}
