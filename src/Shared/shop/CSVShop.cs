namespace Shared;

/// <summary>Goods sold for diamonds.</summary>
[Table]
public sealed partial class CSVShop
{
    /// <summary>The values of nDaily.</summary>
    public const int Forever = 0, Daily = 1, Unlimited = 2;

    /// <summary>
    /// The purchases of one good, in their order. Where its rows ask for different power, those of the highest that a player
    /// has reached count: his title makes the packs larger.
    /// </summary>
    public IEnumerable<Item> Group(int index, int power)
    {
        var rows = m_kItems.Values.Where(row => row.nIndex == index).ToList();
        var reached = rows.Where(row => row.nLimitPower <= power).Select(static row => row.nLimitPower)
            .DefaultIfEmpty(rows.Count == 0 ? 0 : rows.Min(static row => row.nLimitPower)).Max();
        return rows.Where(row => row.nLimitPower == reached);
    }

    /// <summary>A purchase as every title knows it, so that nobody makes it again the same day because he has risen.</summary>
    public IEnumerable<Item> OfEachTitle(Item purchase)
    {
        var titles = m_kItems.Values.Where(row => row.nIndex == purchase.nIndex).GroupBy(static row => row.nLimitPower).ToList();
        var place = titles.Single(title => title.Key == purchase.nLimitPower).ToList().IndexOf(purchase);
        return titles.Select(title => title.ElementAtOrDefault(place)).OfType<Item>();
    }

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

        /// <summary>The system that uses the goods up. They aren't sold to who hasn't come as far.</summary>
        public ELimitIndex? UsedBy => ((ERewardType)nType, (ENormalRewardType)nSubType) switch
        {
            (ERewardType.RT_ChallengeCount, _) => ELimitIndex.LI_BossBattle,
            (ERewardType.RT_ArenaCount, _) => ELimitIndex.LI_Arena,
            (ERewardType.RT_SmritiReel, _) => ELimitIndex.LI_Smriti,
            (ERewardType.RT_BaodiQuan or ERewardType.RT_Blood, _) => ELimitIndex.LI_WeaponUpgrade,
            (ERewardType.RG_NORMAL, ENormalRewardType.RNT_EQUIP_RESET_TICKET) => ELimitIndex.LI_Equipment,
            (ERewardType.RG_NORMAL, ENormalRewardType.RNT_SCHOOL_TRAIN or ENormalRewardType.RNT_SCHOOL_UPGRADE
                or ENormalRewardType.RNT_SCHOOL_SPEED) => ELimitIndex.LI_School,
            _ => null,
        };
    }
}
