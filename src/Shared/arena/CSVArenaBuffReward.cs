namespace Shared;

[Table]
public sealed partial class CSVArenaBuffReward
{
    public sealed partial class Item
    {
        public int id;
        public string strReward;
    }
}
