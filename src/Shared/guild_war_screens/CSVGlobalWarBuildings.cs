namespace Shared;

[Table]
public sealed partial class CSVGlobalWarBuildings
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nMemCount;
        public int nConquereTime;
        public int nTitleID;
        public int nGetScore;
        public int nScoreTimeLimit;
    }
}
