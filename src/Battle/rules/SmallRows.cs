namespace Battle;

/// <summary>The numbers that all fights share.</summary>
public sealed record DamageParams
{
    public long Defence { get; init; } = 5000;
    public long HitPoints { get; init; } = 55000;
    public long MeleeRange { get; init; } = 7000;
    public long ShotRange { get; init; } = 32000;
    public long LongShotRange { get; init; } = 40000;
    public long SkillRadius { get; init; } = 6000;
    public long MoraleGain { get; init; } = 45;
    public long ThrustRadius { get; init; } = 9000;
    public long WitBase { get; init; } = 5000;
    public long WitShare { get; init; } = 10000;
    public long WitLimit { get; init; } = 15000;
    public long SkillRatio { get; init; } = 10000;
    public long SplashRadius { get; init; } = 10000;
    public long RealDamage { get; init; } = 10000;
    public long BombRadius { get; init; } = 8000;
    public long DamageLimit { get; init; } = 3500;
    public long RageRatio { get; init; } = 10000;
    public long RageLimit { get; init; } = 1_000_000;
    public long RagePerAttack { get; init; } = 20_000;
    public long RagePerCast { get; init; } = 100_000;
    public long RagePerKill { get; init; } = 150_000;
}

/// <summary>A way of fighting: where it marches and how fast.</summary>
public readonly record struct Tactic(int Path, long Speed);

/// <summary>Grants soul points for every full amount of something.</summary>
public readonly record struct SoulRule(int Type, int Amount, int Points);

/// <summary>What must hold when a battle begins, or a passive stays off.</summary>
public readonly record struct Precondition(int Type, bool Enemy, int Param1, int Param2, int Param3, int Param4, int Param5)
{
    internal bool Names(int id) => id != 0 && (id == Param1 || id == Param2 || id == Param3 || id == Param4 || id == Param5);
}
