namespace Shared;

[Table]
public sealed partial class CSVCupCountryTop
{
    public sealed partial class Item
    {
        public int id;
        public int nAddReward;
        public int nGcRewardMail;
        public int nScRewardMail;
        public int nZyRewardMail;
    }
}
