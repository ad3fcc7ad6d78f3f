namespace Shared;

[Table]
public sealed partial class CSVCupCountryJunjieConf
{
    public sealed partial class Item
    {
        public int id;
        public string strJunjie;
        public int nExpValue;
        public int nAddReward;
        public int nMailReward;
    }
}
