namespace Shared;

/// <summary>Goods sold for diamonds.</summary>
[Table]
public sealed partial class CSVShop
{
    /// <summary>The values of nDaily.</summary>
    public const int Forever = 0, Daily = 1, Unlimited = 2;

    /// <summary>The purchases of one good, in their order.</summary>
    public IEnumerable<Item> Group(int index) => m_kItems.Values.Where(row => row.nIndex == index);

    public sealed partial class Item
    {
        public int id;
        /// <summary>Rows of one index are one good: the row of the n-th purchase.</summary>
        public int nIndex;
        public int nType;
        public int nSubType;
        public int nCount;
        public int nPrice;
        /// <summary>2 without limit, 1 limited a day, 0 limited for good.</summary>
        public int nDaily;
        public int nSortID;
        public int nShowInShop;
        /// <summary>Year to second; zeros for no start.</summary>
        [Last(5)] public int[] arrStartTime;
        /// <summary>Minutes on sale, below 1 without end.</summary>
        public int nExpireMinutes;
        /// <summary>Power needed to see it.</summary>
        public int nLimitPower;
    }
}
