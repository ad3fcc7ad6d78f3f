namespace Shared;

[Table]
public sealed partial class CSVGuildDonation
{
    public sealed partial class Item
    {
        public int id;
        public int nDonationType;
        public int nDonationCount;
        public int nDonationValue;
        public int nDonationExp;
    }
}
