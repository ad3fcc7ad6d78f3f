namespace Shared;

[Table]
public sealed partial class CSVTopListAward
{
    public sealed partial class Item
    {
        public int id;
        public int nAwardType;
        public int nRank;
        public int nMailAward;
    }
}
