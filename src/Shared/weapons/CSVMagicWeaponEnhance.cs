namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponEnhance
{
    public sealed partial class Item
    {
        public int id;
        [Last(2)] public int[] arrKnife;
        [Last(2)] public int[] arrSword;
        [Last(2)] public int[] arrSpear;
        [Last(2)] public int[] arrBow;
        [Last(2)] public int[] arrFdFan;
        [Last(2)] public int[] arrCommon;
        public int nCostCardSoul;
        public int nCostBlood;
        public float fRate;
        public int nLevDown;
        public int nBaodiquan;
    }
}
