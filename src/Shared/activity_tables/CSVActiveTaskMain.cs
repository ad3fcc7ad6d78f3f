namespace Shared;

/// <summary>The main tasks.</summary>
[Table]
public sealed partial class CSVActiveTaskMain
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public string strParam;
        public string nReward1;
        public string nReward2;
        public string nReward3;
    }
}
