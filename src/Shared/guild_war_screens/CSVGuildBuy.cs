namespace Shared;

/// <summary>What the guild war sells for diamonds.</summary>
[Table]
public sealed partial class CSVGuildBuy
{
    private const int Fatigue = 10000;

    /// <summary>The price of getting rid of that many layers of fatigue; null if that isn't sold.</summary>
    public int? PriceOfRest(int fatigue) => fatigue > 0 ? GetItem(Fatigue + fatigue)?.nCost : null;

    public sealed partial class Item
    {
        /// <summary>The day's n-th extra battle, or 10000 and the layers of fatigue to clear.</summary>
        public int id;
        public int nCost;
    }
}
