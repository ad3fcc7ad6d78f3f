namespace Shared;

[Table]
public sealed partial class CSVPhaseReward
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nIndex;
        public int nRelatingValue;
        public int nLimit;
        public string sReward1;
        public string sReward2;
        public string sReward3;
        public string sReward4;
    }
}
