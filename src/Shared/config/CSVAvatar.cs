namespace Shared;

[Table]
public sealed partial class CSVAvatar
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strOpenDesc;
        public int nIndex;
        public int nType;
        public int nSubType;
        public string strDecomposeReward;
        public int nDurationTime;
        public string strAvatar;
        public string strEffect;
    }
}
