namespace Battle;

/// <summary>Something that makes a skill do more or less.</summary>
public sealed record SkillCondition
{
    /// <summary>The most earlier casts that count.</summary>
    internal const int MostCasts = 5;

    public int Type { get; init; }
    public bool Force { get; init; }
    public bool Intelligence { get; init; }
    public bool Troops { get; init; }
    public bool Cure { get; init; }
    public bool Speed { get; init; }
    public bool Time { get; init; }
    public bool Damage { get; init; }
    public long Begin { get; init; }
    public long End { get; init; }
    public long Step { get; init; }
    public long Base { get; init; }
    public long PerStep { get; init; }
    public int VanishRound { get; init; }
    public int Repeat { get; init; }
    public int Range { get; init; }
    public int ComboWay { get; init; }
    public int ComboRounds { get; init; }
}

/// <summary>A test after a cast; when it holds, a further skill is cast.</summary>
public sealed record SkillJudge(int Skill, int Range, int Group, int Project, int Reference, int Operator, int Value, int Way);
