namespace Client;

/// <summary>Ordinary skills and rage skills.</summary>
public enum SkillType
{
    NormalSkill = 0,
    RageSkill = 1,
}
