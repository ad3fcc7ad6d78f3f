namespace Shared;

/// <summary>The destiny levels.</summary>
[Table]
public sealed partial class CSVMingMen
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Points of each step.</summary>
        [Last(4)] public int[] arrMingWei;
        /// <summary>Experience that a step takes.</summary>
        public int nMingWeiExpEach;
        public int nMingHeResCount;
        /// <summary>Skill that the card has at this level.</summary>
        public int nSoldierA;
        /// <summary>Points for completing the level.</summary>
        public int nJiangli;
        /// <summary>Counts only for the card's power.</summary>
        public int nPSkill;
        public string sDesc;
        public string sIcon;
        public string skillDesc;
        [Last(2)] public int[] nCostStoneNum;
    }
}
