namespace Shared;

/// <summary>Rewards for collected tips.</summary>
[Table]
public sealed partial class CSVBattleRecordCenterRewards
{
    public sealed partial class Item
    {
        public int id;
        public int nRequiredTips;
        public string strReward1;
        public string strReward2;
        public string strReward3;
    }
}
