namespace Shared;

/// <summary>Whom a commander's team skill reaches: those of his country, or of his arm.</summary>
public enum ESchoolTeamSkillType
{
    ESST_None = 0,
    ESST_Country = 1,
    ESST_MiliType = 2,
}
