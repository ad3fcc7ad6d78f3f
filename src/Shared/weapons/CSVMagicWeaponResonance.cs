namespace Shared;

/// <summary>The resonance levels of a weapon.</summary>
[Table]
public sealed partial class CSVMagicWeaponResonance
{
    public sealed partial class Item
    {
        public int id;
        public int nStrengthenLevelMax;
        public int nWeaponSpirit;
        /// <summary>Chips of the next step.</summary>
        public int nCost1;
        [Last(2)] public int[] arrCost2;
        /// <summary>Level of the spirit skill, 0 to 4.</summary>
        public int nSpiritSkillLevel;
        public int nQuality;
    }
}
