namespace Shared;

/// <summary>Which commanders a unit skill asks for.</summary>
[Table]
public sealed partial class CSVUnitSkillCondition
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>1 arm, 2 troop id, 3 style, 4 gender, 5 country.</summary>
        public int nType;
        /// <summary>Value that must match.</summary>
        public int nParam;
        /// <summary>Commanders that must match.</summary>
        public int nCount;
        public string strTitle;
        public string strDesc;
        public string strIcon;
    }
}
