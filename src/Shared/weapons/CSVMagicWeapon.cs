namespace Shared;

[Table]
public sealed partial class CSVMagicWeapon
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public int nQuality;
        public int nType;
        public int nAttrLootID;
        public int nAttrMaxLev;
        public int nPassiveMaxLev;
        public string strSprite;
        public string strDesc;
    }
}
