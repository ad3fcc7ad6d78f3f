namespace Battle;

/// <summary>One deed of a rage set.</summary>
/// <param name="Weather">The weather that it brings; 0 for none.</param>
public sealed record RageSkill(
    int Type, int Target, int Range, IReadOnlyList<int> Ints, IReadOnlyList<long> Rates, int Weather = 0);

/// <summary>A lasting effect of rage.</summary>
public sealed record RageBuff(int Type, IReadOnlyList<long> Rates);

/// <summary>How a general's rage grows and what it does when full.</summary>
public sealed record RageSet
{
    public int Id { get; init; }
    public long Start { get; init; }
    public long FromDamage { get; init; }
    public IReadOnlyList<long> Coefficients { get; init; } = [];
    public int Jiangli { get; init; }
    public IReadOnlyList<int> Buffs { get; init; } = [];
    public IReadOnlyList<int> Skills { get; init; } = [];
}
