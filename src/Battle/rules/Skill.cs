namespace Battle;

/// <summary>An active skill: its price and its two parts.</summary>
public sealed class Skill(int id)
{
    internal int Id { get; } = id;
    internal long Need { get; set; }
    internal int Judge { get; set; }
    internal SkillPart[] Parts { get; } = [new SkillPart(), new SkillPart()];
}
