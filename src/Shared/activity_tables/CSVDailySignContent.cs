namespace Shared;

/// <summary>The old calendar: stem, branch and animal of each day.</summary>
[Table]
public sealed partial class CSVDailySignContent
{
    public sealed partial class Item
    {
        public int id;
        public string strRun;
        public string cTianGan;
        public string cDiZhi;
        public string cShuXiang;
        public string cDayName;
        public string cMonName;
    }
}
