namespace Shared;

[Table]
public sealed partial class CSVSystemLimit
{
    public sealed partial class Item
    {
        public int id;
        public int bOpen;
        public int zhanliLimit;
        public int taskLimit;
        [Last(1)] public int[] guanQiaLimit;
        public int sendMessage;
        public int nMailID;
        [Last(2)] public int[] arrExtraReward;
        public string strDesc;
        public string strOpenDesc;
        public string strIcon;
        public string strSystemDesc;
        public int nOrder;
    }
}
