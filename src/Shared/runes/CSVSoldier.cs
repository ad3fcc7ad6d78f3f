namespace Shared;

/// <summary>The soldiers of each arm and level.</summary>
[Table]
public sealed partial class CSVSoldier
{
    public sealed partial class Item
    {
        public int id;
        public string strName;
        public string strImgName;
        public int nTech1ID;
        public int nTech2ID;
        public int nTech3ID;
        public int nTech4ID;
        /// <summary>Tech points that the level costs.</summary>
        public int nNeedStar;
        public string strDesc;
        /// <summary>Kind of special attack; only that of the soldiers' own arm counts.</summary>
        public int nSpAtkType;
        /// <summary>Shares, like the bonuses that follow.</summary>
        public float fSpAtkBonus;
        public int nSpAtkRadiusType;
        public float fSpAtkRadiusBonus;
        public float fWuliBonus;
        public float fZhiliBonus;
        public float fBingliBonus;
        /// <summary>Tactics opened, a bit each; -1 for none.</summary>
        public int nUnlockOperation;
    }
}
