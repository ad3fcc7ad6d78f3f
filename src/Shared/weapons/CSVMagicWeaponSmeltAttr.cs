namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponSmeltAttr
{
    public sealed partial class Item
    {
        public int id;
        public int nType;
        public int nQcblMin;
        public int nQcblMax;
        public int nQdtgMin;
        public int nQdtgMax;
        public float fZhanliFactor;
        public int nPassiveSkill;
        public string strDesc;
    }
}
