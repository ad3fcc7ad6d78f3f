namespace Shared;

/// <summary>The cities of the country war.</summary>
[Table]
public sealed partial class CSVCupCountryCitys
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        /// <summary>Who holds it when the season begins.</summary>
        public int nFaction;
        /// <summary>Place of the robbers' camp, x|y|z.</summary>
        public string strShanzeiPos;
        public int nCfInit;
        public int nCfGzValue;
        /// <summary>Strength of the wall.</summary>
        public int nCfMax;
        public int nTuzhuInit;
        public int nZhshoujun;
        /// <summary>Iron, wood and grain in each resource period.</summary>
        [Last(2)] public int[] nResRate;
        /// <summary>For iron, wood and grain: the price of a fortification and the wall it adds.</summary>
        [Last(5)] public int[] arrResZc;
        /// <summary>Siege engine that the city strengthens: 0 ladder, 1 catapult, 2 ram, 3 none.</summary>
        public int nQixieType;
        /// <summary>Highest attack boost.</summary>
        public int nAttackZengyiMax;
        public int nDefenceZengyiMax;
        /// <summary>Factor on the merit at the season's end.</summary>
        public double dRewardCoeff;
        public int nShanzeiMin;
        public int nShanzeiMax;
        public int nShanzeiGatheredCount;
        /// <summary>Wall regained in each defence period.</summary>
        public int nZhuchengRecoverSpeed;
        public int nLevelMax;
        /// <summary>Robbers that join the camp in each period.</summary>
        public int nSZAddValue;
    }
}
