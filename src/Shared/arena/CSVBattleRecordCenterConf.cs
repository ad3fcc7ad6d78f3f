namespace Shared;

/// <summary>Price and thanks of a tip for a good battle record.</summary>
[Table]
public sealed partial class CSVBattleRecordCenterConf
{
    public sealed partial class Item
    {
        public int id;
        public int nTipCost;
        public string strTipReward1;
        public string strTipReward2;
        public string strTipReward3;
        public int iIsTest;
    }
}
