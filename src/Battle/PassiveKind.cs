namespace Battle;

/// <summary>What a passive skill does. A number 10000 higher is the same kind in a second group.</summary>
public static class PassiveKind
{
    public const int AgainstSpears = 0;
    public const int AgainstArchers = 1;
    public const int AgainstCavalry = 2;
    public const int Bodyguard = 3;
    public const int PhysicalGuard = 4;
    public const int SkillPower = 6;
    public const int LastGuard = 9;
    public const int ForcePower = 10;
    public const int LargeHost = 12;
    public const int ClearHead = 13;
    public const int Swift = 14;
    public const int MagicGuard = 15;
    public const int Hamstring = 16;
    public const int DeadlyBlow = 17;
    public const int SealBlow = 18;
    public const int LastStand = 19;
    public const int Thrust = 21;
    public const int Cleave = 23;
    public const int CounterCharge = 25;
    public const int PiercingShot = 27;
    public const int ArrowStorm = 29;
    public const int Charge = 31;
    public const int Onslaught = 33;
    public const int NormalGuard = 35;
    public const int AllGuard = 36;
    public const int MagicBlow = 37;
    public const int MagicShot = 38;
    public const int SplashShot = 39;
    public const int Plunder = 40;
    public const int SecondCast = 41;
    public const int Unmovable = 42;
    public const int Unslowed = 43;
    public const int Soul = 44;
    public const int GrowingPower = 45;
    public const int FurtherTarget = 46;
    public const int NormalPower = 47;
    public const int Cover = 48;
    public const int Guarded = 49;
    public const int GuardedAgain = 50;
    public const int Thorns = 51;
    public const int ShortWeakening = 52;
    public const int LongSkills = 53;
    public const int WitIntoForce = 54;
    public const int SplashBlow = 55;
    public const int RealBlow = 56;
    public const int SharedPain = 57;
    public const int Momentum = 58;
    public const int TrueShot = 59;
    public const int Gathering = 60;
    public const int Inspiration = 61;
    public const int CastOnArrival = 62;
    public const int CastOnBlow = 63;
    public const int AllPower = 64;
    public const int AllGuardToo = 65;
    public const int StartSpeed = 68;
    public const int LateSpeed = 69;
    public const int MoraleGain = 70;
    public const int StartMorale = 71;
    public const int LongReach = 72;
    public const int CastAfterCast = 73;
    public const int Area = 74;
    public const int TroopArmour = 76;
    public const int CastAtStart = 300;
    public const int CastAtDeath = 301;
    public const int CastAtFirstKill = 302;
    public const int CastBelowHalf = 303;
    public const int CastWhenFriendFalls = 304;
    public const int LastOfThem = 321;
    public const int Hujia = 1001;
    public const int Pojia = 1002;
    public const int Kangxing = 1003;
    public const int Pofa = 1004;
    public const int Tiebi = 1005;
    public const int Chuantou = 1006;
    public const int NormalAttack = 1007;
    public const int SpecialAttack = 1008;
    public const int SkillAttack = 1009;
    public const int TickAttack = 1010;
    public const int CheapSkill = 1011;
    public const int FreeSkill = 1012;
    public const int DyingSkill = 1013;
    public const int GrowingWit = 1014;
    public const int Force = 1015;
    public const int Intelligence = 1016;
    public const int Troops = 1017;
    public const int StartShield = 1018;
    public const int HalfShield = 1019;
    public const int EagerBlow = 1020;
    public const int FeedingBlow = 1021;
    public const int SkillRadius = 1022;
    public const int AllThree = 1023;

    private const int SecondGroup = 10000;
    private const int FlagKinds = 128;
    private const int Attributes = FlagKinds + LastOfThem - CastAtStart + 1;

    /// <summary>How many kinds have a place in battle.</summary>
    internal const int Places = Attributes + SkillRadius - Hujia + 1;

    /// <summary>Place of a kind among those that work in battle; -1 when it has no rule there.</summary>
    internal static int PlaceOf(int kind)
    {
        kind = kind >= SecondGroup ? kind - SecondGroup : kind;
        return kind switch
        {
            >= 0 and < FlagKinds => kind,
            >= CastAtStart and <= LastOfThem => kind - CastAtStart + FlagKinds,
            >= Hujia and <= SkillRadius => kind - Hujia + Attributes,
            _ => -1,
        };
    }

    /// <summary>Its value is the id of an active skill.</summary>
    internal static bool NamesSkill(int kind) =>
        kind is SecondCast or Soul or CastOnArrival or CastOnBlow or CastAfterCast or (>= CastAtStart and <= LastOfThem);

    /// <summary>Force, intelligence and troops already hold what these add.</summary>
    internal static bool IsCountedBefore(int kind) => kind % SecondGroup is Force or Intelligence or Troops or AllThree;
}
