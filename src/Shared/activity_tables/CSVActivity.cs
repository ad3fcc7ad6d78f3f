namespace Shared;

/// <summary>All activities: when they run, what they show and their settings.</summary>
[Table]
public sealed partial class CSVActivity
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Decides what the nParam and strParam columns mean.</summary>
        public int nType;
        /// <summary>Larger comes first.</summary>
        public int nSortID;
        /// <summary>yyyy|M|d|H|m|s, or 1_ and days after the server opened.</summary>
        public string strOpenTime;
        public int iHoldTime;
        /// <summary>yyyy|M|d|H|m|s.</summary>
        public string strCloseTime;
        /// <summary>Shown in place of the time left.</summary>
        public string strDefaultTimeDes;
        public string strDefaultTitle;
        /// <summary>Empty for the usual word.</summary>
        public string strBtnText;
        /// <summary>Window and its two parameters, separated by |; 0 leaves it to the activity.</summary>
        public string strUIIndex;
        public bool bCacheData;
        public string strServerID;
        /// <summary>NULL keeps the activity out of the list.</summary>
        public string strMiniPic;
        public string strGBBasePic;
        /// <summary>Power needed.</summary>
        public int nZhanLiLimited;
        public int nAFKDays;
        public int nTotalRecharge;
        public int nParam1;
        public int nParam2;
        public int nParam3;
        public int nParam4;
        public int nParam5;
        public int nParam6;
        public int nParam7;
        public int nParam8;
        public int nParam9;
        public int nParam10;
        public int nParam11;
        public int nParam12;
        public int nParam13;
        public int nParam14;
        public int nParam15;
        public int nParam16;
        public int nParam17;
        public string strParam1;
        public string strParam2;
        public string strParam3;
        public string strParam4;
        public string strParam5;
        public string strParam6;
        public string strTip;
        public int nAutoMailID;
    }
}
