namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponPassiveSkillClient
{
    public sealed partial class Item
    {
        public int id;
        public int nPSkillID;
        public string strName;
        public string strDesc;
    }
}
