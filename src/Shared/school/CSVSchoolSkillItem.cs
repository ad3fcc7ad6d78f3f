namespace Shared;

[Table]
public sealed partial class CSVSchoolSkillItem
{
    public sealed partial class Item
    {
        public int id;
        public string strDesc;
        public int nQuality;
        [Last(3)] public int[] nTeamSkillIds;
        [Last(9)] public int[] nTeamSkillValue;
        public int nQualitySelf;
        [Last(9)] public int[] nSelfSkillids;
    }
}
