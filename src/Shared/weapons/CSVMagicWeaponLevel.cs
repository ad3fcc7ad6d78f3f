namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nAttrExp;
        public int nPassiveSkillExp;
    }
}
