namespace Shared;

/// <summary>The 35 pieces of each jigsaw, in order.</summary>
[Table]
public sealed partial class CSVActivityJigsawList
{
    public sealed partial class Item
    {
        public int id;
        public int nJigsawId;
        /// <summary>1 to 35.</summary>
        public int nCellId;
        public string strCost1;
        public string strCost2;
    }
}
