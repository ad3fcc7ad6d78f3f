namespace Shared;

[Table]
public sealed partial class CSVRebelFateIndicatedLotteryList
{
    public sealed partial class Item
    {
        public int id;
        public int nProductAmount;
        public int nWeight;
        public bool bNew;
    }
}
