namespace Shared;

/// <summary>Rewards of the world boss.</summary>
[Table]
public sealed partial class CSVGlobalBossAward
{
    /// <summary>Stands where there is no reward.</summary>
    public const string Nothing = "0";

    private const float MostStars = 5;

    /// <summary>The levels of damage that one battle can reach, lowest first.</summary>
    public List<Item> DamageLevels =>
        [.. m_kItems.Values.Where(static row => row.nAwardType == (int)EGlobalBossAwardType.EAward_Kill)];

    /// <summary>The highest level of damage that a battle has reached, counted from 1; 0 for none.</summary>
    public int LevelOf(long damage) => DamageLevels.FindLastIndex(level => level.nParam1 <= damage) + 1;

    /// <summary>All levels together are worth five stars.</summary>
    public int StarsOf(long damage) =>
        LevelOf(damage) is > 0 and var level ? (int)MathF.Ceiling(level / (DamageLevels.Count / MostStars)) : 0;

    /// <summary>What the damage of a battle earns; null below the first level and for a level without a reward.</summary>
    public string? PrizeOf(long damage) =>
        LevelOf(damage) is > 0 and var level && DamageLevels[level - 1].sAward1 is { } prize && prize != Nothing ? prize : null;

    public sealed partial class Item
    {
        public int id;
        /// <summary>An <see cref="EGlobalBossAwardType"/>.</summary>
        public int nAwardType;
        /// <summary>The city, how many cities, the last place of a band of the ranking, or the damage.</summary>
        public int nParam1;
        public string sAward1;
        public string sAward2;
        public string sAward3;
        public string sAward4;
        public string sAward5;
        public string sAward6;
        public string sAward7;
        public int nMailAward;

        /// <summary>The rewards that are set.</summary>
        public IEnumerable<string> Rewards =>
            new[] { sAward1, sAward2, sAward3, sAward4, sAward5, sAward6, sAward7 }.Where(static reward => reward != Nothing);

        /// <summary>What it is given for has happened.</summary>
        /// <param name="held">How many cities are held that count.</param>
        public bool IsEarned(Func<int, bool> isHeld, int held) => (EGlobalBossAwardType)nAwardType switch
        {
            EGlobalBossAwardType.EAward_City or EGlobalBossAwardType.EAward_BossCity => isHeld(nParam1),
            EGlobalBossAwardType.EAward_AddCity => held >= nParam1,
            _ => false,
        };
    }
}
