namespace Shared;

/// <summary>Rewards for signing in, by date.</summary>
[Table]
public sealed partial class CSVDailySignReward
{
    public sealed partial class Item
    {
        public int id;
        public int nMon;
        public int nDay;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public int nMark;
        public string strReward4;
        public string strReward5;
        public string strReward6;
        public string strReward7;
    }
}
