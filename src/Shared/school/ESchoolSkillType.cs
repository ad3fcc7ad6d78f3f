namespace Shared;

/// <summary>The two halves of a school skill.</summary>
public enum ESchoolSkillType
{
    ESST_Team = 1,
    ESST_Self = 2,
}
