namespace Shared;

/// <summary>Titles that buildings of the guild war give.</summary>
[Table]
public sealed partial class CSVGuildWarTitle
{
    public sealed partial class Item
    {
        public int id;
        public string strTitleName;
        /// <summary>What it does, separated by |.</summary>
        public string strBuffDesc;
        /// <summary>Sprites of the icons, separated by |.</summary>
        public string strTitleIcon;
        public int nMoveSpeed;
        public int nUpgradeDamage;
        [Last(2)] public int[] nUpgradeThreeAttribute;
        public int nUpgradeSpeedRange;
        public int nUpgradeDamageRange;
        public int nUpgradeThreeAttributeRange;
    }
}
