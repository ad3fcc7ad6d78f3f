namespace Shared;

[Table]
public sealed partial class CSVGuildJubaopenExtraReward
{
    public sealed partial class Item
    {
        public int id;
        public int nMemCount;
        public int nJunling;
    }
}
