namespace Battle;

/// <summary>Whom a skill part seeks: first its centre, then those around it.</summary>
internal sealed class SkillTarget
{
    public List<TargetFilter>[] Filters { get; } = [[], []];
    public int[] Sorts { get; } = new int[2];
}

/// <summary>One test of a target.</summary>
public readonly record struct TargetFilter(int Type, bool Self, bool In, int Condition);
