namespace Shared;

[Table]
public sealed partial class CSVCashGiftBag
{
    public sealed partial class Item
    {
        public int id;
        public string sGiftName;
        public string sUIGiftName;
        public float fOriginalPrice;
        public int nRefreshType;
        public int nLimitedGiftBuyCount;
        public int nGiftType;
        public string strOpenCondition;
        public int nConditionsTie;
        public int iHoldTime;
        public int nSortID;
        public int nDisplaySwitch;
        public string sTexGiftBackground;
        public string sTexGiftPicture;
        public int nLight;
        public string sReminderPic;
        public string sReminderName;
        public int nReminderPriority;
        public string sReminderInfo;
        public string sReward1;
        public string sReward2;
        public string sReward3;
        public string sReward4;
        public string sReward5;
        public string sReward6;
        public string sReward7;
        public string strGetWay;
    }
}
