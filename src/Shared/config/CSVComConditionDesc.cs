namespace Shared;

/// <summary>How a condition of an activity reads, by reward system and kind of condition.</summary>
[Table]
public sealed partial class CSVComConditionDesc
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>0 accumulation, 1 points.</summary>
        public int nSysType;
        /// <summary>Kind of condition within that system.</summary>
        public int nParam;
        /// <summary>0 when {0} and {1} are the counts reached and needed.</summary>
        public int nFlag;
        public string strDesc;
    }
}
