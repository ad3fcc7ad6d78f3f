namespace Shared;

[Table]
public sealed partial class CSVTrainingBookRefreshCost
{
    public sealed partial class Item
    {
        public int id;
        public int nNum;
        public int nParam1;
    }
}
