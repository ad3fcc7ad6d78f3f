namespace Shared;

[Table]
public sealed partial class CSVSmriti
{
    public sealed partial class Item
    {
        public int id;
        public int nQuality;
        public int nAdvLevel;
        public int nNeedDiamond;
        public int nSuperNeedDiamond;
        public int nWeaponNeedDiamond;
        public int nJueXingNeedDiamond;
    }
}
