namespace Shared;

/// <summary>All activities: when they run, what they show and their settings.</summary>
[Table]
public sealed partial class CSVActivity
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>An <see cref="EActivityType"/>, where each says what the nParam and strParam columns mean for it.</summary>
        public int nType;
        /// <summary>Larger comes first.</summary>
        public int nSortID;
        /// <summary>yyyy|M|d|H|m|s, or 1_ and days after the server opened.</summary>
        public string strOpenTime;
        /// <summary>Days after its opening on which it ends, if that is before strCloseTime; 0 for none.</summary>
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
        /// <summary>The letter that brings what a player had earned and not taken when the activity ended; 0 for none.</summary>
        public int nAutoMailID;

        /// <summary>nParam1 to nParam17 by their numbers; 0 for any other.</summary>
        public int Number(int place) => place switch
        {
            1 => nParam1,
            2 => nParam2,
            3 => nParam3,
            4 => nParam4,
            5 => nParam5,
            6 => nParam6,
            7 => nParam7,
            8 => nParam8,
            9 => nParam9,
            10 => nParam10,
            11 => nParam11,
            12 => nParam12,
            13 => nParam13,
            14 => nParam14,
            15 => nParam15,
            16 => nParam16,
            17 => nParam17,
            _ => 0,
        };
    }
}
