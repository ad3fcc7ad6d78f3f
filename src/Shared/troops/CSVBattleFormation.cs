namespace Shared;

[Table]
public sealed partial class CSVBattleFormation
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nBindLevelLimit;
        public float fTransRatio;
        public int nRank;
        public string strIcon;
        public string strFirstForcePic;
        public string strSecondForcePic;
        public string strThirdForcePic;
        public string strFourthPic;
        public string strFifthForcePic;
        public string strAudioPath;
        public string strBattleIcon;
        public string strBattleEffect;
        public bool bFullScreenFx;
        public string strArtName;
        public string strArtDesc;
        public string strBg;
        public string strSelectBg;
        public float fStateTime;
    }
}
