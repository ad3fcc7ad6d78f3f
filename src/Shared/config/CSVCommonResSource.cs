namespace Shared;

[Table]
public sealed partial class CSVCommonResSource
{
    public sealed partial class Item
    {
        public int id;
        public int nResType;
        public string strResDesc;
        public int nGainSys;
        [Last(2)] public int[] nGainUI;
        public string strGainUITitle;
        public string strGainUIDesc;
        public string strGainUIIcon;
    }
}
