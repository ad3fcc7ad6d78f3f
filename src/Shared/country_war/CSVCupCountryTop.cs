namespace Shared;

/// <summary>Merit for the first places at the season's end, counted from 0.</summary>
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
