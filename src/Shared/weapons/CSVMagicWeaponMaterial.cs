namespace Shared;

[Table]
public sealed partial class CSVMagicWeaponMaterial
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strIcon;
    }
}
