namespace Battle;

/// <summary>Where a warrior stands in the fight.</summary>
internal enum WarriorState
{
    Expected,
    Marching,
    Seeking,
    Fighting,
    Stunned,
    Dead,
    OffField,
}

/// <summary>What the battlefield shows a warrior doing.</summary>
internal enum Motion
{
    Stands,
    Walks,
    Strikes,
}

/// <summary>Bits of a machine's ability.</summary>
internal enum Ability
{
    Immobile = 1,
    Untouchable = 2,
    SkillProof = 3,
    BlowsItselfUp = 4,
    NeverAttacks = 5,
}

/// <summary>A general with his soldiers, or a machine.</summary>
internal sealed class Warrior(WarriorSetup setup, int id, Army army)
{
    public readonly WarriorSetup Setup = setup;
    public readonly int Id = id;
    public readonly Army Army = army;
    public readonly int Arm = Arms.Of(setup.MiliType);
    public readonly List<HeldPassive> Passives = [];
    public readonly List<(int Kind, long Value)> Bonuses = [];
    public readonly List<Buff> Buffs = [];
    public readonly Traits Traits = new();

    public int Slot;
    public WarriorState State;
    public bool Summoned;
    public int EndRound;

    public long BaseForce = Fixed.Amount(setup.Force);
    public long BaseIntelligence = Fixed.Amount(setup.Intelligence);
    public long Troops = Fixed.Amount(setup.Troops);
    public long Force;
    public long Intelligence;
    public long MaxHp;
    public long Hp;
    public long Shield;
    public long ShieldTotal;
    public long Form = Fixed.One;
    /// <summary>Rates by which it takes more damage and is healed better.</summary>
    public long Exposure;
    public long Recovery;

    public long X;
    public long Y;
    public long StartX;
    public long StartY;
    public long BaseRange;
    public long BaseSpeed;
    public long Range;
    public long Step;
    public (long X, long Y)[] Path = [];
    public int Leg;
    public Motion Motion;
    public bool IsRepelled;
    public int ArrivalRound = -1;
    public long Run;

    public Warrior? Target;
    public Warrior? Taunter;
    public int TauntedUntil;
    public int StunnedUntil;
    public int HeldUntil;
    public int SilentUntil;
    public int UntouchableUntil;
    public int SkillProofUntil;
    public int NextBlow;
    public int Blows;
    public readonly HashSet<int> Duels = [];
    public uint SpentCasts;
    public bool HasCastTwice;
    public bool WasBelowHalf;
    public bool WantsHalfShield;
    public int Kills;
    public int Growths;
    public int OwnCasts;
    public int GuardedBlows;
    public int GatheredFrom;
    public int ChargingSkill;
    public int ChargingSince;
    public int ChargingUntil;
    public int ChargingPower;

    public long Rage;
    public long Jiangli;
    public RageSet? RageSet;
    public bool RageShown = true;
    public readonly List<(int Until, int Type, long Rate)> RageBuffs = [];
    public long RageDamageUp;
    public long RageGuard;
    public long RageCritical;
    public long RageCriticalPower;
    public long RageGain;

    public long Dealt;
    public long Taken;
    public long Cured;
    public long HighestForce;
    public long HighestIntelligence;

    public bool IsAlive => State < WarriorState.Dead && State != WarriorState.Expected;
    /// <summary>Generals decide a battle, machines and summoned units don't.</summary>
    public bool IsGeneral => !Setup.Created && !Summoned;
    public bool IsMachine => Arm > Arms.Cavalry;
    public bool CanWalk => Arm is not (Arms.Tower or Arms.Turret) && !Lacks(Ability.Immobile);
    public long HpShare => Fixed.Share(Hp, MaxHp);

    /// <summary>Only machines can lack an ability.</summary>
    public bool Lacks(Ability ability) => Setup.Created && (Setup.Ability >> (int)ability & 1) != 0;

    public void NotePeaks()
    {
        HighestForce = Math.Max(HighestForce, Force);
        HighestIntelligence = Math.Max(HighestIntelligence, Intelligence);
    }
}

/// <summary>A passive skill in its owner's hands.</summary>
internal struct HeldPassive
{
    public PassiveRow Row;
    public PassiveValues Values;
    public bool FromSoul;
    public bool Off;
    public int SealedUntil;
    public int Until;

    public readonly bool IsOwn => !FromSoul && Until == 0;
}

/// <summary>A skill's lasting effect on one warrior.</summary>
internal struct Buff
{
    public int Skill;
    public int Part;
    public int Until;
    public bool Weakens;
    public bool Strengthens;
    public long ForceFactor;
    public long IntelligenceFactor;
    public long ForceMore;
    public long IntelligenceMore;
    public long Speed;
    public long Exposure;
    public long Recovery;
    public long Shield;
    public int Passive;
    public long DamagePerTick;
    public long CurePerTick;
    public int DamageType;
    public int NextTick;
    public Warrior? Caster;

    public static Buff For(int skill, int part, int until, Warrior? caster) =>
        new()
        {
            Skill = skill,
            Part = part,
            Until = until,
            Caster = caster,
            ForceFactor = Fixed.One,
            IntelligenceFactor = Fixed.One,
        };
}
