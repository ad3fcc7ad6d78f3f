namespace Shared;

/// <summary>What enhancing a weapon costs and adds, by level.</summary>
[Table]
public sealed partial class CSVMagicWeaponEnhance
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Force, intelligence and troops of a blade at this level in all; so for the other types.</summary>
        [Last(2)] public int[] arrKnife;
        [Last(2)] public int[] arrSword;
        [Last(2)] public int[] arrSpear;
        [Last(2)] public int[] arrBow;
        [Last(2)] public int[] arrFdFan;
        [Last(2)] public int[] arrCommon;
        public int nCostCardSoul;
        public int nCostBlood;
        /// <summary>Chance of success, 0 to 1.</summary>
        public float fRate;
        /// <summary>From 1 on a failure costs levels, and the screen warns of it.</summary>
        public int nLevDown;
        /// <summary>Tickets that make it certain; 0 offers none.</summary>
        public int nBaodiquan;
    }
}
