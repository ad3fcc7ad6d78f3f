namespace Shared;

/// <summary>The season passes.</summary>
[Table]
public sealed partial class CSVActiveTaskPass
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nUnlockLevel;
        public string strUnlockReward1;
        public string strUnlockReward2;
        public string strUnlockReward3;
        public string strUnlockReward4;
        public string strUnlockReward5;
        public string strSpecialReward1;
        public string strSpecialReward2;
        public string strSpecialReward3;
        public string strSpecialReward4;
        public string strSpecialReward5;
        public string strSpecialReward6;
        public string strSpecialReward7;
        public string strSpecialReward8;
        public string strSpecialReward9;
        public string strSpecialReward10;
        public string strUnlock;
        public int nPosx;
        public int nPosy;
        public string strNamebg;
        public int nCardId;
        public int nSkinId;
        public int nShowFastGet;
        public string strGiftBagid;
        public string sShowIndex;
    }
}
