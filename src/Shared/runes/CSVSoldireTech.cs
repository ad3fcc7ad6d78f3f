namespace Shared;

/// <summary>Special troops that a general can train, with their levels.</summary>
[Table]
public sealed partial class CSVSoldireTech
{
    /// <summary>The soldier level from which a troop has more than its default tactic.</summary>
    public const int LevelOfAllTactics = 2;

    /// <summary>The first level of an arm.</summary>
    public Item? Untrained(int arm) => m_kItems.Values.LastOrDefault(row => row.nType == arm && row.nLevel == 1);

    public sealed partial class Item
    {
        public int[] Tactics =>
            [.. strZhanFa.Split('|', StringSplitOptions.RemoveEmptyEntries)
            .Select(id => int.Parse(id, System.Globalization.CultureInfo.InvariantCulture))];

        public int id;
        /// <summary>The levels of one troop share it.</summary>
        public int nType;
        public int bIsAdvType;
        /// <summary>0 spearmen, 1 archers, 2 cavalry.</summary>
        public int nBaseType;
        public string strName;
        public int nLevel;
        public string strLevel;
        public string strTexName;
        public string strLimit;
        public string strLimitDesc;
        public string strWarriorDesc;
        public string strWarriroSkillDesc;
        /// <summary>Percent of the card's base, like the next two.</summary>
        public int nWuli;
        public int nBing;
        public int nZhili;
        public int nPassivitySkill;
        public string strZhanFa;
        public int nDefaultZhanfa;
    }
}
