namespace Shared;

[Table]
public sealed partial class CSVTopListFistReward
{
    public sealed partial class Item
    {
        public int id;
        public int nToptype;
        public int nGear;
        public string strReward1;
        public string strReward2;
        public string strReward3;
        public string strReward4;
        public string strReward5;
        public string strReward6;
        public string strReward7;
    }
}
