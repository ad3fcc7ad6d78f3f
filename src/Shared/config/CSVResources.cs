namespace Shared;

[Table]
public sealed partial class CSVResources
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nSubType;
        public string strTitle;
        public string strDesc;
        [Last(4)] public int[] sourceIds;
        public string strConSumeDesc;
        public string strBorder;
        public string strIconSmall;
        public string strIconBig;
        public string strIconHoliday;
        public int nResTapType;
        public int nRareFx;
    }
}
