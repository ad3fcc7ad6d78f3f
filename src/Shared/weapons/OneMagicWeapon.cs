using Shared;

namespace velmorprotocol;

/// <summary>One magic weapon.</summary>
[Message(30)]
public sealed class OneMagicWeapon
{
    [Field(1)] public int guid; // weapon guid
    [Field(2)] public int csvID; // table id
    [Field(3)] public List<int>? baseAttrs; // base attributes
    [Field(4)] public List<int>? ultraAttrs; // extra attributes
    [Field(5)] public List<int>? ultraExps; // experience of the extra attributes
    [Field(6)] public int formulaID;
    [Field(7)] public int enhanceLev; // enhance level
    [Field(8)] public bool locked;
    [Field(9)] public ValueGroup? mbaseAttrs; // base attributes as key and value pairs
    [Field(10)] public ValueGroup? multraAttrs; // extra attributes as key and value pairs
    [Field(11)] public ValueGroup? smeltAttrs; // smelting attributes
    [Always(12)] public bool bJueXing; // awakened
    [Field(13)] public int nStrengthenLevel; // strengthening level
    [Field(14)] public int nResonanceLevel;
    [Field(15)] public int nResonanceSubtype;
    [Field(16)] public List<int>? nSpiritID; // ids of the attached spirits
    [Field(17)] public List<SpiritItem>? spirits; // those spirits, where another player is shown the weapon
}
