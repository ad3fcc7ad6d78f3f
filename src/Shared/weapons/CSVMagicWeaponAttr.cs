namespace Shared;

/// <summary>What a new weapon's values are drawn from.</summary>
[Table]
public sealed partial class CSVMagicWeaponAttr
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Force, intelligence and troops: a number or a range such as 10-14 each, separated by |.</summary>
        public string strBaseAttr;
        public int nUltraAttrBag;
        public int nUltraCount;
        public int nInitAttrExp;
        public int nInitSkillExp;
    }
}
