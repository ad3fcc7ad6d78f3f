namespace Shared;

[Table]
public sealed partial class CSVGiftPackageRefresh
{
    public sealed partial class Item
    {
        public int id;
        public int nYear;
        public int nMonth;
        public int nDay;
        public int nHour;
        public int nMinute;
        public int nSecond;
        public int nCycleSecond;
        public int nActiveSecond;
    }
}
