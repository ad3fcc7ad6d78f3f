namespace Shared;

[Table]
public sealed partial class CSVTrainingBookInfo
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nColor;
        public int nLevel;
        public string strName;
        public string strIcon;
        public string strBroder;
        public int nWuli;
        public int nBing;
        public int nZhili;
        public int nNeedCardSoul;
        public int nNeedCount;
        public int nDestroyCardSoul;
        public string strDesc;
    }
}
