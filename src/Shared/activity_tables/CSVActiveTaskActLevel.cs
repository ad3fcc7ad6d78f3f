namespace Shared;

[Table]
public sealed partial class CSVActiveTaskActLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strParam;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public int nLimitDay;
        public int nRewardJifen;
    }
}
