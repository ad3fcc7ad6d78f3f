namespace Battle;

/// <summary>What a weather adds to or takes from everybody, as rates.</summary>
public sealed record WeatherRow
{
    public long Cure { get; init; }
    public long Physics { get; init; }
    public long Melee { get; init; }
    public long Charge { get; init; }
    public long CounterCharge { get; init; }
    public long Thrust { get; init; }
    public long Shot { get; init; }
    public long PiercingShot { get; init; }
    public long Magic { get; init; }
    public long Skill { get; init; }
    public long Tick { get; init; }
    public long Fire { get; init; }
    public long Lightning { get; init; }
    public long Ice { get; init; }
    public long Poison { get; init; }
    public long Duel { get; init; }
    public long Speed { get; init; }
    public long Force { get; init; }
    public long Intelligence { get; init; }
    public long Troops { get; init; }

    internal long For(int type) => type switch
    {
        DamageType.Melee => Physics + Melee,
        DamageType.Charge or DamageType.Onslaught => Physics + Charge,
        DamageType.CounterCharge => Physics + CounterCharge,
        DamageType.Thrust or DamageType.Cleave => Physics + Thrust,
        DamageType.Shot => Physics + Shot,
        DamageType.PiercingShot or DamageType.ArrowStorm => Physics + PiercingShot,
        DamageType.ForceSkill => Physics + Skill,
        DamageType.Fire => Magic + Skill + Fire,
        DamageType.Lightning => Magic + Skill + Lightning,
        DamageType.Ice => Magic + Skill + Ice,
        DamageType.Poison => Magic + Skill + Poison,
        _ => Magic + Skill,
    };
}

/// <summary>A stretch of weather. The last two digits of its id name the weather.</summary>
internal readonly record struct WeatherSpell(int Id, int Rounds)
{
    public int Weather => Id % 100;
}
