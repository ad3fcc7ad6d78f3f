namespace Shared;

[Table]
public sealed partial class CSVTechLevel
{
    public sealed partial class Item
    {
        public int id;
        public int nResMiliType;
        public double fResBonus;
        public int nSpAtkType;
        public double fSpAtkBonus;
        public int nSpAtkRadiusType;
        public double fSpAtkRadiusBonus;
        public double fWuliBonus;
        public double fZhiliBonus;
        public double fBingliBonus;
        public int nStar;
    }
}
