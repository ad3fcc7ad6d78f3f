namespace Shared;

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
