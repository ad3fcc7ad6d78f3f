namespace Shared;

/// <summary>What strengthening an awakened weapon costs and adds, by level.</summary>
[Table]
public sealed partial class CSVMagicWeaponStrengthen
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Force, intelligence and troops of a blade; so for the other types.</summary>
        [Last(2)] public int[] arrKnifeStrengthen;
        [Last(2)] public int[] arrSwordStrengthen;
        [Last(2)] public int[] arrSpearStrengthen;
        [Last(2)] public int[] arrBowStrengthen;
        [Last(2)] public int[] arrFdFanStrengthen;
        [Last(2)] public int[] arrCommonStrengthen;
        /// <summary>Factors on the bearer's fate bonus.</summary>
        [Last(2)] public float[] arrRebelFatePercent;
        [Last(2)] public int[] arrCost1;
        [Last(2)] public int[] arrCost2;
        [Last(2)] public int[] arrCost3;
        public string strLevelName;
    }
}
