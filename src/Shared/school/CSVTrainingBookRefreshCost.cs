namespace Shared;

/// <summary>Price of buying all books at once. Ids run from 0 without gaps.</summary>
[Table]
public sealed partial class CSVTrainingBookRefreshCost
{
    /// <summary>The price of the next purchase after that many today; the last step stays.</summary>
    public int PriceAfter(int purchases) =>
        (m_kItems.Values.FirstOrDefault(row => row.nNum > purchases) ?? m_kItems.Values.LastOrDefault())?.nParam1 ?? 0;

    public sealed partial class Item
    {
        public int id;
        /// <summary>The step ends at this many purchases a day.</summary>
        public int nNum;
        /// <summary>Price.</summary>
        public int nParam1;
    }
}
