namespace Shared;

/// <summary>Gift bags sold for money.</summary>
[Table]
public sealed partial class CSVCashGiftBag
{
    /// <summary>The nDisplaySwitch of bags that open the store's tab and the reminder.</summary>
    public const int Advertised = 1;

    public sealed partial class Item
    {
        public int id;
        public string sGiftName;
        public string sUIGiftName;
        /// <summary>Shown struck through.</summary>
        public float fOriginalPrice;
        /// <summary>1 daily limit, 0 limit for good.</summary>
        public int nRefreshType;
        public int nLimitedGiftBuyCount;
        /// <summary>1 daily, 2 festival, 3 power, 4 challenge, 5 return, 6 group purchase, 7 activity.</summary>
        public int nGiftType;
        /// <summary>Battle types of which a victory earns the bag.</summary>
        public string strOpenCondition;
        public int nConditionsTie;
        /// <summary>Hours on sale: since midnight, or since it was earned.</summary>
        public int iHoldTime;
        public int nSortID;
        /// <summary>0 hidden; 1 also opens the reminder.</summary>
        public int nDisplaySwitch;
        public string sTexGiftBackground;
        public string sTexGiftPicture;
        /// <summary>1 glows.</summary>
        public int nLight;
        public string sReminderPic;
        public string sReminderName;
        /// <summary>The smallest is reminded of first.</summary>
        public int nReminderPriority;
        public string sReminderInfo;
        public string sReward1;
        public string sReward2;
        public string sReward3;
        public string sReward4;
        public string sReward5;
        public string sReward6;
        public string sReward7;
        /// <summary>How to get the bag; set for bags that must be earned.</summary>
        public string strGetWay;

        public ECashGiftBagType Kind => (ECashGiftBagType)nGiftType;

        public IEnumerable<string> Rewards =>
            new[] { sReward1, sReward2, sReward3, sReward4, sReward5, sReward6, sReward7 }.Where(static text =>
                text is not ("" or "null" or "NULL"));
    }
}
