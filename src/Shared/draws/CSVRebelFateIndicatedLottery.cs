namespace Shared;

/// <summary>The directed fate draw. Row 1 counts.</summary>
[Table]
public sealed partial class CSVRebelFateIndicatedLottery
{
    public sealed partial class Item
    {
        public int id;
        [Last(3)] public int[] arrPoolLimit;
        public int nDeltaWish;
        /// <summary>Wishes that fill the bar.</summary>
        public int nWishLimit;
    }
}
