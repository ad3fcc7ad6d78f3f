namespace Shared;

/// <summary>Skills that the academy teaches.</summary>
[Table]
public sealed partial class CSVSchoolSkillItem
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
        public int nQuality;
        /// <summary>Four are for the countries, three for the arms; any other number of them has no effect.</summary>
        [Last(3)] public int[] nTeamSkillIds;
        /// <summary>Value by academy level.</summary>
        [Last(9)] public int[] nTeamSkillValue;
        public int nQualitySelf;
        /// <summary>Own skill by academy level.</summary>
        [Last(9)] public int[] nSelfSkillids;
    }
}
