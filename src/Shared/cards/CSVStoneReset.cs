namespace Shared;

/// <summary>Diamonds for taking back a card's stones, by its light.</summary>
[Table]
public sealed partial class CSVStoneReset
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Highest light of the row.</summary>
        public int nBlaze;
        public int nNeedDiamond;
    }
}
