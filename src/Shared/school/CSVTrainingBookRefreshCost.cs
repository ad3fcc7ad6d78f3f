namespace Shared;

/// <summary>Price of buying all books at once. Ids run from 0 without gaps.</summary>
[Table]
public sealed partial class CSVTrainingBookRefreshCost
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>The step ends at this many purchases a day.</summary>
        public int nNum;
        /// <summary>Price.</summary>
        public int nParam1;
    }
}
