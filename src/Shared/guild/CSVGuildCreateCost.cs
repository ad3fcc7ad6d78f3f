namespace Shared;

[Table]
public sealed partial class CSVGuildCreateCost
{
    public sealed partial class Item
    {
        public int id;
        public int nCostType;
        public int nCostCount;
    }
}
