namespace Shared;

/// <summary>The three ways of donating to a guild.</summary>
[Table]
public sealed partial class CSVGuildDonation
{
    public sealed partial class Item
    {
        public int id;
        public int nDonationType;
        public int nDonationCount;
        /// <summary>Contribution earned.</summary>
        public int nDonationValue;
        /// <summary>Experience of the guild.</summary>
        public int nDonationExp;
    }
}
