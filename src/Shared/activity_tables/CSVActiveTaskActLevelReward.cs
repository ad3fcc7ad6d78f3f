namespace Shared;

/// <summary>Rewards along the event's line of points.</summary>
[Table]
public sealed partial class CSVActiveTaskActLevelReward
{
    public sealed partial class Item
    {
        public int id;
        public int nTaskValue;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public string strReward4;
        public string strReward5;
    }
}
