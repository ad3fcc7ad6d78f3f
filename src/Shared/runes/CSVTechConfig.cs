namespace Shared;

/// <summary>The five soldier levels of each arm.</summary>
[Table]
public sealed partial class CSVTechConfig
{
    public sealed partial class Item
    {
        public int id;
        public int SldLevel1;
        public int SldLevel2;
        public int SldLevel3;
        public int SldLevel4;
        public int SldLevel5;
        public int nNormalOperation;
        public int nBroadcastID;
        public string strName;
        public string strSmallImg;
        public string strBigImg;
    }
}
