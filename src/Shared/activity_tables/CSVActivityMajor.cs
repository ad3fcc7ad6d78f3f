namespace Shared;

/// <summary>The great events and their pages.</summary>
[Table]
public sealed partial class CSVActivityMajor
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nParam;
        public string sname;
        public int nSysLimit;
        public int njumpId;
        public string sactTexure;
        public string snametexure;
        public string sbgSprite;
        public string sactDesc;
        public string strRewardType1;
        public string strRewardType2;
        public string strRewardType3;
        public string sactRule;
    }
}
