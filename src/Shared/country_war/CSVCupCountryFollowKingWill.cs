namespace Shared;

[Table]
public sealed partial class CSVCupCountryFollowKingWill
{
    public sealed partial class Item
    {
        public int id;
        public int nFollowCount;
        public int nZhangongRate;
        public int nMailReward;
    }
}
