namespace Battle;

/// <summary>One of the two parts of an active skill.</summary>
public sealed record SkillPart
{
    public const int Strengthen = 1;
    public const int Weaken = 2;
    public const int Cure = 4;
    public const int Damage = 8;

    public int Weather { get; init; }
    public int Equipment1 { get; init; }
    public int Equipment2 { get; init; }
    public int Equipment3 { get; init; }
    /// <summary>The ability of the caster that counts: 1 or 11 intelligence, 2 or 12 force, 3 or 13 troops.</summary>
    public int CasterValue { get; init; }
    public int Condition { get; init; }
    public int Target { get; init; }
    public int DamageType { get; init; }
    public int Type { get; init; }
    /// <summary>In skill radii; 0 the centre alone, 9 the whole field.</summary>
    public int Range { get; init; }
    public int Rounds { get; init; }
    public long Speed { get; init; }
    public long CureValue { get; init; }
    public long DamageBase { get; init; }
    public long DamageRate { get; init; }
    public long ForceEffect { get; init; }
    public long IntelligenceEffect { get; init; }
    public int TiredRounds { get; init; }
    public int Passive { get; init; }
    public bool HasSpecial { get; init; }
    public int Special { get; init; }
    public int SpecialA { get; init; }
    public int SpecialB { get; init; }
    public IReadOnlyList<SummonedUnit> Summons { get; init; } = [];
    public int NextSkill { get; init; }
    /// <summary>The effects on force and intelligence are factors.</summary>
    public bool Factors { get; init; }
    public int OtherTargets { get; init; }
    public long RoundsPerIntelligence { get; init; }
    public int OnRepeat { get; init; }
    public int RoundsWithSoul { get; init; }
    public int RoundsLostToClearHead { get; init; }
    public long Morale { get; init; }

    /// <summary>Reads "a-b"; missing and broken numbers count 0.</summary>
    public static (int A, int B) ReadSpecial(string? text)
    {
        var parts = (text ?? "").Split('-');
        return (Number(parts, 0), Number(parts, 1));
    }

    internal static int Number(string[] parts, int at) =>
        at < parts.Length && int.TryParse(parts[at], out var number) ? number : 0;

    /// <summary>Base and added rounds for a caster of that intelligence.</summary>
    internal (int Base, int Added) Duration(long intelligence) =>
        (Rounds, (int)Math.Clamp(Fixed.Times(intelligence, RoundsPerIntelligence) / Fixed.Unit, 0, Math.Max(0, Rounds)));

    internal long DamageFor(long value) => DamageBase + Fixed.Times(value, DamageRate);

    internal long CureFor(long intelligence) => Fixed.Times(intelligence, CureValue);
}
