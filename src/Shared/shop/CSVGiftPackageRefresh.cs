namespace Shared;

/// <summary>The rhythm in which gift packages return.</summary>
[Table]
public sealed partial class CSVGiftPackageRefresh
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>First start, down to nSecond.</summary>
        public int nYear;
        public int nMonth;
        public int nDay;
        public int nHour;
        public int nMinute;
        public int nSecond;
        /// <summary>Seconds from start to start, nActiveSecond of them open.</summary>
        public int nCycleSecond;
        public int nActiveSecond;
    }
}
