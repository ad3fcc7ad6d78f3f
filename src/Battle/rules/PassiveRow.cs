namespace Battle;

/// <summary>A passive skill.</summary>
public sealed record PassiveRow
{
    public int Id { get; init; }
    public int Kind { get; init; }
    public int Level { get; init; }
    public bool Team { get; init; }
    public int Condition { get; init; }
    public int RenewRounds { get; init; }
    public int KeepRounds { get; init; }
    /// <summary>0 the owner, 1 its side, 2 the enemy.</summary>
    public int Target { get; init; }
    public long DuelChance { get; init; }
    /// <summary>What the loser of a duel loses in addition, in percent of its hit points.</summary>
    public int DuelLoss { get; init; }
    public long ResistWeakening { get; init; }
    public long DamageToOtherGender { get; init; }
    public long MagicUp { get; init; }
    public long MagicResist { get; init; }
    public long PhysicalUp { get; init; }
    public long PhysicalResist { get; init; }
    public long PhysicalDefence { get; init; }
    public long SpearResist { get; init; }
    public long CavalryResist { get; init; }
    public long ArcherResist { get; init; }
    public long Troops { get; init; }
    public long Speed { get; init; }
    public long Chance { get; init; }
    public long Hujia { get; init; }
    public long Pojia { get; init; }
    public long Kangxing { get; init; }
    public long Pofa { get; init; }
    public long Tiebi { get; init; }
    public long Chuantou { get; init; }
    public long AttackRange { get; init; }
    public int Range { get; init; }
    /// <summary>1 to 3 admits one arm only.</summary>
    public int Arm { get; init; }
    public int Precondition { get; init; }
    public bool CanSeal { get; init; }
}

/// <summary>The four numbers of a passive skill, as rates.</summary>
public readonly record struct PassiveValues(long Value, long Chance, long Range, long Param);
