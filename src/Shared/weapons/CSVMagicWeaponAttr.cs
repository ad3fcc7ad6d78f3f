namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponAttr
{
    public sealed partial class Item
    {
        public int id;
        public string strBaseAttr;
        public int nUltraAttrBag;
        public int nUltraCount;
        public int nInitAttrExp;
        public int nInitSkillExp;
    }
}
