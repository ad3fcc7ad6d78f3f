namespace Shared;

/// <summary>Amounts that the directed fate draw gives.</summary>
[Table]
public sealed partial class CSVRebelFateIndicatedLotteryList
{
    public sealed partial class Item
    {
        public int id;
        public int nProductAmount;
        public int nWeight;
        /// <summary>Marked as new.</summary>
        public bool bNew;
    }
}
