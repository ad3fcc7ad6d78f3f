using Shared;

namespace velmorprotocol;

/// <summary>One magic-weapon spirit.</summary>
[Message(32)]
public sealed class SpiritItem
{
    [Field(1)] public int guid; // spirit guid
    [Field(2)] public int csvID; // table id
    [Field(3)] public List<int>? baseAttrID; // base attribute ids
    [Field(4)] public int talentAttrID; // talent attribute id
    [Field(5)] public int bindWeaponID; // guid of the weapon the spirit is bound to
    [Field(6)] public bool bLocked;
    [Field(7)] public int level;
    [Field(8)] public int exp; // experience
}
