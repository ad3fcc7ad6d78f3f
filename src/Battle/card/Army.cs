namespace Battle;

/// <summary>One side of a battle and those who fight for it.</summary>
internal sealed class Army(int side)
{
    public readonly int Side = side;
    public readonly List<Warrior> Warriors = [];
    public readonly long[] TechRestraint = [Fixed.One, Fixed.One, Fixed.One];

    public Army Enemy = null!;
    /// <summary>1 for the side whose frame the battle is fought in, -1 for the other.</summary>
    public int Facing;
    public long Morale;
    public long MoraleGain;
    public int TiredRounds;
    public int PowerLevel;
    public long Anvil;
    public int Fallen;
    public int LastCastRound = -1;
    public bool HasGuards;
    public bool HasSharers;

    /// <summary>Whose skill the side saves its morale for.</summary>
    public Warrior? Planned;

    /// <summary>The next slot in the army's skill order, and the next troop place for troops without a slot.</summary>
    public int NextSlot;
    public int NextPlace;

    public readonly List<(Warrior Warrior, PassiveValues Values)> SoulBearers = [];
    public int Soul;
    public int SoulReleases;
    public int SoulGained;
    public long[] SoulRests = [];

    public long StartHp;
    public long LastShare = Fixed.One;

    public bool HasSoul => SoulBearers.Count > 0;

    public Warrior? FirstLiving()
    {
        foreach (var warrior in Warriors)
        {
            if (warrior.IsAlive)
            {
                return warrior;
            }
        }

        return null;
    }

    /// <summary>Sum of a passive's value over the living.</summary>
    public long SumOf(int kind)
    {
        long sum = 0;
        foreach (var warrior in Warriors)
        {
            sum += warrior.IsAlive ? warrior.Traits.Value(kind) : 0;
        }

        return sum;
    }
}

/// <summary>A skill cast that a replay repeats.</summary>
public readonly record struct SkillCast(int Round, int Caster);
