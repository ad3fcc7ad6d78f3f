namespace Shared;

/// <summary>What one level of a tech gives.</summary>
[Table]
public sealed partial class CSVTechLevel
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>Arm that fResBonus works against; -1 for none.</summary>
        public int nResMiliType;
        public double fResBonus;
        /// <summary>Kind of special attack; only that of the soldiers' own arm counts.</summary>
        public int nSpAtkType;
        public double fSpAtkBonus;
        public int nSpAtkRadiusType;
        public double fSpAtkRadiusBonus;
        /// <summary>Share of the card's force, like the next two.</summary>
        public double fWuliBonus;
        public double fZhiliBonus;
        public double fBingliBonus;
        /// <summary>Tech points that the level costs.</summary>
        public int nStar;
    }
}
