namespace Shared;

/// <summary>Tasks of the current event.</summary>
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
        /// <summary>Points for the event's reward line.</summary>
        public int nRewardJifen;
    }
}
