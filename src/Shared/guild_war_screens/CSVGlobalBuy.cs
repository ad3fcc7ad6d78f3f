namespace Shared;

/// <summary>Diamonds for clearing fatigue in the cross-server war.</summary>
[Table]
public sealed partial class CSVGlobalBuy
{
    public sealed partial class Item
    {
        /// <summary>10000 and the layers of fatigue.</summary>
        public int id;
        public int nCost;
    }
}
