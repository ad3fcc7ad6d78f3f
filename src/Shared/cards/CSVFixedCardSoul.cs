namespace Shared;

/// <summary>What taking a card apart always gives.</summary>
[Table]
public sealed partial class CSVFixedCardSoul
{
    public sealed partial class Item
    {
        public int id;
        public int fixedCardSoul;
        public int nfixedBlood;
    }
}
