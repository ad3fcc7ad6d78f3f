namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponResonance
{
    public sealed partial class Item
    {
        public int id;
        public int nStrengthenLevelMax;
        public int nWeaponSpirit;
        public int nCost1;
        [Last(2)] public int[] arrCost2;
        public int nSpiritSkillLevel;
        public int nQuality;
    }
}
