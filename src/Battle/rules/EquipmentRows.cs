namespace Battle;

/// <summary>When a piece of war equipment goes off.</summary>
public sealed record EquipmentTrigger
{
    public int Type { get; init; }
    public int Side { get; init; }
    public int MaxTargets { get; init; }
    public long Range { get; init; }
    public int Arms { get; init; }
    public long Param1 { get; init; }
    public long Param2 { get; init; }
}

/// <summary>What a piece of war equipment then does.</summary>
public sealed record EquipmentEffect
{
    public const int Damage = 1;
    public const int Buff = 2;
    public const int Ability = 3;
    public const int Morale = 4;
    public const int Create = 5;
    public const int Cure = 6;

    // What a buff's parameter can name.
    public const int OnForce = 0;
    public const int OnIntelligence = 1;
    public const int OnHealing = 2;
    public const int OnArmour = 3;
    public const int OnSpeed = 4;
    public const int OnDamageTaken = 13;

    public int Type { get; init; }
    public int Rounds { get; init; }
    /// <summary>As a rate; 10000 is one.</summary>
    public long Effect { get; init; }
    public int Side { get; init; }
    public int MaxTargets { get; init; }
    public long Range { get; init; }
    public int Arms { get; init; }
    public int Param { get; init; }
    public int Golem { get; init; }
    /// <summary>The warrior that this piece already has on the field; 0 none.</summary>
    public int Creature { get; init; }
    public bool OnCreature { get; init; }
}

/// <summary>A machine that equipment sets up.</summary>
public sealed record GolemRow
{
    public int Side { get; init; }
    public int MiliType { get; init; }
    public long Force { get; init; }
    public long Intelligence { get; init; }
    public long Troops { get; init; }
    public long Range { get; init; }
    public long Speed { get; init; }
    public int Passive { get; init; }
    public int Ability { get; init; }
    public int Rounds { get; init; }
    public bool InheritBuffs { get; init; }
    public int InheritForce { get; init; }
    public int InheritIntelligence { get; init; }
    public int InheritTroops { get; init; }
    public IReadOnlyList<int> Passives { get; init; } = [];
}
