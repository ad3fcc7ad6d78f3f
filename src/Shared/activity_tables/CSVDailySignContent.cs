namespace Shared;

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
