namespace Shared;

/// <summary>Draw pools: up to ten groups, whose rates add up to 10000.</summary>
[Table]
public sealed partial class CSVLotteryRateNew
{
    public sealed partial class Item
    {
        /// <summary>The draw's number, unless an activity names another pool.</summary>
        public int id;
        /// <summary>Note for designers.</summary>
        public string strNote;
        public int nGroupID_1;
        public int nGroupRate_1;
        public int nGroupID_2;
        public int nGroupRate_2;
        public int nGroupID_3;
        public int nGroupRate_3;
        public int nGroupID_4;
        public int nGroupRate_4;
        public int nGroupID_5;
        public int nGroupRate_5;
        public int nGroupID_6;
        public int nGroupRate_6;
        public int nGroupID_7;
        public int nGroupRate_7;
        public int nGroupID_8;
        public int nGroupRate_8;
        public int nGroupID_9;
        public int nGroupRate_9;
        public int nGroupID_10;
        public int nGroupRate_10;
    }
}
