namespace Shared;

[Table]
public sealed partial class CSVGuildBuy
{
    public sealed partial class Item
    {
        public int id;
        public int nCost;
    }
}
