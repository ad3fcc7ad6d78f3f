namespace Shared;

[Table]
public sealed partial class CSVActivity
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nSortID;
        public string strOpenTime;
        public int iHoldTime;
        public string strCloseTime;
        public string strDefaultTimeDes;
        public string strDefaultTitle;
        public string strBtnText;
        public string strUIIndex;
        public bool bCacheData;
        public string strServerID;
        public string strMiniPic;
        public string strGBBasePic;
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
