namespace Shared;

[Table]
public sealed partial class CSVRebelFateIndicatedLottery
{
    public sealed partial class Item
    {
        public int id;
        [Last(3)] public int[] arrPoolLimit;
        public int nDeltaWish;
        public int nWishLimit;
    }
}
