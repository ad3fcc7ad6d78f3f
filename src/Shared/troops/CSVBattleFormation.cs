namespace Shared;

/// <summary>The battle formations.</summary>
[Table]
public sealed partial class CSVBattleFormation
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nBindLevelLimit;
        /// <summary>Share of its level bonus that a formation bound to another one passes on.</summary>
        public float fTransRatio;
        /// <summary>From 1 on the server may take it off a troop.</summary>
        public int nRank;
        public string strIcon;
        public string strFirstForcePic;
        public string strSecondForcePic;
        public string strThirdForcePic;
        public string strFourthPic;
        public string strFifthForcePic;
        public string strAudioPath;
        /// <summary>Picture in the face-off before a fight.</summary>
        public string strBattleIcon;
        public string strBattleEffect;
        /// <summary>Shows a full-screen picture with strArtName and strArtDesc.</summary>
        public bool bFullScreenFx;
        public string strArtName;
        public string strArtDesc;
        public string strBg;
        public string strSelectBg;
        /// <summary>Seconds that the formation is shown; up to 0.1 the usual time.</summary>
        public float fStateTime;
    }
}
