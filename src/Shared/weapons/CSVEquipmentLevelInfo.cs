namespace Shared;

/// <summary>The families of war equipment and where each stands in its tree.</summary>
[Table]
public sealed partial class CSVEquipmentLevelInfo
{
    public sealed partial class Item
    {
        /// <summary>A multiple of ten.</summary>
        public int id;
        public string strName;
        /// <summary>1 traps; others stand on the equipment grid.</summary>
        public int nType;
        public string strTypeName;
        public int nSubType;
        public string strSubTypeName;
        public string strIcon;
        public string strBroder;
        public int nAreaIndex;
        /// <summary>Equipment that must be owned first.</summary>
        public string nLimitID;
        public int nLimitZhanli;
        /// <summary>Layout of the tree.</summary>
        public int nPosType;
        /// <summary>Place in it, 0 to 4.</summary>
        public int nPosIndex;
        /// <summary>Family that this one replaces.</summary>
        public int nPreId;
    }
}
