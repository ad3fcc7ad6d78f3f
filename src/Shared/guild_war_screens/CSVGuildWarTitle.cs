namespace Shared;

[Table]
public sealed partial class CSVGuildWarTitle
{
    public sealed partial class Item
    {
        public int id;
        public string strTitleName;
        public string strBuffDesc;
        public string strTitleIcon;
        public int nMoveSpeed;
        public int nUpgradeDamage;
        [Last(2)] public int[] nUpgradeThreeAttribute;
        public int nUpgradeSpeedRange;
        public int nUpgradeDamageRange;
        public int nUpgradeThreeAttributeRange;
    }
}
