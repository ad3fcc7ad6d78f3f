namespace Shared;

/// <summary>The power levels: titles and what they open.</summary>
[Table]
public sealed partial class CSVZhanliLevel
{
    /// <summary>The level that a power reaches; 0 below the first.</summary>
    public int LevelOf(int power) => Reached(power).LastOrDefault()?.id ?? 0;

    /// <summary>The powers where that level begins and where the next one does; 0 for none.</summary>
    public (int Lower, int Upper) BoundsOf(int power) =>
        (Reached(power).LastOrDefault()?.nZhanliLimit ?? 0,
            m_kItems.Values.FirstOrDefault(row => row.nZhanliLimit > power)?.nZhanliLimit ?? 0);

    /// <summary>The title of a power; below the first level already that level's.</summary>
    public string TitleOf(int power) => (Reached(power).LastOrDefault() ?? m_kItems.Values.FirstOrDefault())?.strTitle ?? "";

    /// <summary>The last level that begins below a power; one that it has just reached doesn't count.</summary>
    public Item? PassedBy(int power) => m_kItems.Values.LastOrDefault(row => row.nZhanliLimit < power);

    private IEnumerable<Item> Reached(int power) => m_kItems.Values.TakeWhile(row => row.nZhanliLimit <= power);

    public sealed partial class Item
    {
        public int id;
        /// <summary>Lowest power of the level.</summary>
        public int nZhanliLimit;
        public string strTitle;
        public int nAddOrder;
        /// <summary>Most orders that refill by themselves.</summary>
        public int nOrderLimit;
        /// <summary>Troop plans open.</summary>
        public int nTroopLimit;
        /// <summary>War equipment allowed, by type.</summary>
        public int nEquipmentLimit1;
        public int nEquipmentLimit2;
        public int nEquipmentLimit3;
        public double fRestore;
        /// <summary>Troops in the country war for each point of power, in ten-thousandths.</summary>
        public double nZl2Bl;
        public int nVotePrestige;
        public int nVoteReward;
        /// <summary>Factor on prices of the country war.</summary>
        public double nBuyResCostRate;
        public int nJoinShanzeiAddCount;
        /// <summary>Stake of a fight over an estate.</summary>
        public int nResAttack;
        public double fFactor;
        public string strTitleText;
        /// <summary>Sprite of the title's number.</summary>
        public string strTitleNumber;
        public string strCityText;
        public string strCityNumber;
        public string strUITexName;
    }
}
