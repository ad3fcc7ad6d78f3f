namespace Shared;

/// <summary>The training books.</summary>
[Table]
public sealed partial class CSVTrainingBookInfo
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Family; books of one family differ in level.</summary>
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
        /// <summary>Books of the level below that make this one.</summary>
        public int nNeedCount;
        /// <summary>Souls for taking it apart.</summary>
        public int nDestroyCardSoul;
        public string strDesc;
    }
}
