namespace Shared;

[Table]
public sealed partial class CSVEquipmentLevelInfo
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nType;
        public string strTypeName;
        public int nSubType;
        public string strSubTypeName;
        public string strIcon;
        public string strBroder;
        public int nAreaIndex;
        public string nLimitID;
        public int nLimitZhanli;
        public int nPosType;
        public int nPosIndex;
        public int nPreId;
    }
}
