namespace Shared;

/// <summary>Weapons of the kungfu rooms.</summary>
[Table]
public sealed partial class CSVKungfuWeaponCard
{
    public sealed partial class Item
    {
        public int id;
        public int iWu;
        public int iZhi;
        public int iBing;
        public int iPassive;
        public int iType;
        public string strName;
        public string strSprite;
    }
}
