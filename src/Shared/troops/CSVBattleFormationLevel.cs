namespace Shared;

/// <summary>What a formation gives at each level.</summary>
[Table]
public sealed partial class CSVBattleFormationLevel
{
    public Item? Find(int formation, int level) =>
        m_kItems.Values.LastOrDefault(row => row.nFormationID == formation && row.nLevel == level);

    public sealed partial class Item
    {
        public Reward[] Prices =>
            Array.ConvertAll([arrCost, arrCost2], cost => new Reward((ERewardType)cost[0], cost[1], cost[2]));

        public int id;
        public int nFormationID;
        public int nLevel;
        public string strLevelName;
        /// <summary>Skill of the seat.</summary>
        public int nSkillID1;
        public int nSkillID2;
        public int nSkillID3;
        public int nSkillID4;
        public int nSkillID5;
        /// <summary>Bonus of every commander, like the next two.</summary>
        public int nWuli;
        public int nZhili;
        public int nBingli;
        /// <summary>Price of the level.</summary>
        [Last(2)] public int[] arrCost;
        [Last(2)] public int[] arrCost2;
        public string NameBF;
    }
}
