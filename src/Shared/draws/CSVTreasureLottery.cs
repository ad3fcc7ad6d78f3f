namespace Shared;

/// <summary>The fourteen fields of the treasure board, ids 1 to 14.</summary>
[Table]
public sealed partial class CSVTreasureLottery
{
    public sealed partial class Item
    {
        public int id;
        public int nActivityID;
        public int nPos;
        public int nDropBag;
        public int nWeight;
        /// <summary>1 glows.</summary>
        public int nIsRare;
    }
}
