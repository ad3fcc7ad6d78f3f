namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponStrengthen
{
    public sealed partial class Item
    {
        public int id;
        [Last(2)] public int[] arrKnifeStrengthen;
        [Last(2)] public int[] arrSwordStrengthen;
        [Last(2)] public int[] arrSpearStrengthen;
        [Last(2)] public int[] arrBowStrengthen;
        [Last(2)] public int[] arrFdFanStrengthen;
        [Last(2)] public int[] arrCommonStrengthen;
        [Last(2)] public float[] arrRebelFatePercent;
        [Last(2)] public int[] arrCost1;
        [Last(2)] public int[] arrCost2;
        [Last(2)] public int[] arrCost3;
        public string strLevelName;
    }
}
