namespace Shared;

[Table]
public sealed partial class CSVGlobalBuy
{
    public sealed partial class Item
    {
        public int id;
        public int nCost;
    }
}
