namespace Shared;

[Table]
public sealed partial class CSVGuildWarBuildings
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
