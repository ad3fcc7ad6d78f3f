namespace Shared;

[Table]
public sealed partial class CSVActivityJigsawList
{
    public sealed partial class Item
    {
        public int id;
        public int nJigsawId;
        public int nCellId;
        public string strCost1;
        public string strCost2;
    }
}
