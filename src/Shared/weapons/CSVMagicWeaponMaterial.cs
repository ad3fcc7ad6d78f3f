namespace Shared;

/// <summary>Materials for recasting.</summary>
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
