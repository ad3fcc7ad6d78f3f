namespace Shared;

/// <summary>Diamonds for clearing fatigue in the cross-server war.</summary>
[Table]
public sealed partial class CSVGlobalBuy
{
    private const int Fatigue = 10000;

    /// <summary>The price of getting rid of that many layers of fatigue; null if that isn't sold.</summary>
    public int? PriceOfRest(int fatigue) => fatigue > 0 ? GetItem(Fatigue + fatigue)?.nCost : null;

    public sealed partial class Item
    {
        /// <summary>10000 and the layers of fatigue.</summary>
        public int id;
        public int nCost;
    }
}
