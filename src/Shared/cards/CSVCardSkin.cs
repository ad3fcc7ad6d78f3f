namespace Shared;

/// <summary>Other looks of a general, with a bonus while worn.</summary>
[Table]
public sealed partial class CSVCardSkin
{
    public sealed partial class Item
    {
        public int id;
        public int nTroopID;
        /// <summary>Cards that may wear it.</summary>
        [Last(5)] public int[] arrCardID;
        public string strCardRealName;
        public string strSkinName;
        public string strSkinTexPath;
        public string strCostList;
        public string strBoardName;
        public string strResBgName;
        public string strInfoBgName;
        public string strHeadName;
        public string strFX;
        public string strDecomposeGain;
        public int nWuLi;
        public int nZhiLi;
        public int nBingLi;
        public int nGetWay;
        public string strGetWayStr;
        public int nFxType;
        /// <summary>Frame as a reward.</summary>
        public string strResBorder;
        /// <summary>Frame of the card while worn.</summary>
        public string strCardBorder;
        public string strExPath;
    }
}
