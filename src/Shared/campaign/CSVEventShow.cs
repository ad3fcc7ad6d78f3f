namespace Shared;

[Table]
public sealed partial class CSVEventShow
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strNpcName;
        public string strPicName;
        public int nEffectType;
        public string strEventIcon;
        public string strSoundPath;
        public float fSoundDelay;
        public string strDesc;
        public int nShowIDs;
        public string strOption1;
        public string strOption2;
        public string strOption3;
    }
}
