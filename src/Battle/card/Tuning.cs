namespace Battle;

/// <summary>Numbers of the rules that no table holds.</summary>
internal static class Tuning
{
    public const int LastRound = 3000;
    public const int FirstCastRound = 40;
    public const long StartMorale = 3000;
    public const long HighestMorale = 12000;

    /// <summary>How much harder an army of cavalry and foot hits: the foot holds the enemy, and the riders strike him.</summary>
    public const long HammerAndAnvil = 500;
    public const long Grief = 1000;
    public const long MoralePerPowerLevel = 100;
    public const long MostMoraleForPower = 1000;

    public const int Form = 2500;
    public const long Weakest = 8000;
    public const long Shots = 9250;
    public const long CriticalChance = 1000;
    public const long CriticalPower = 20000;
    public const long SideHit = 7000;
    public const long ArmourLimit = 6000;

    /// <summary>How far a blow's damage varies, up or down.</summary>
    public const int BlowSpread = 1000;

    /// <summary>Limits of what all passives together make of an attack, and of what its target lets through.</summary>
    public const long LeastOffence = 2000;
    public const long MostOffence = 40000;
    public const long LeastLetThrough = 2000;
    public const long MostLetThrough = 20000;
    public const long MostForJiangli = 3000;

    /// <summary>Below it a general makes his last stand.</summary>
    public const long LastStandShare = 5000;

    /// <summary>The most of a blow that friends can take upon themselves.</summary>
    public const long MostShared = 5000;

    public const long OnslaughtRadius = 8000;
    public const long ArrowWidth = 4000;

    public const int DesperateRound = 260;
    public const long DesperationPerRound = 100;
    public const long MostDesperation = 20000;

    public const long SightRange = 22000;
    public const long ChargeRun = 15000;

    /// <summary>Of a charge into somebody who is fighting another.</summary>
    public const long SideCharge = 13500;
    public const int StaggerRounds = 4;
    public const long RoomBetween = 6000;
    public const long CrowdMalus = 20000;
    public const int CrowdSize = 2;

    /// <summary>Factors on the distance when a warrior looks for a target: those that he is strong against seem nearer.</summary>
    public const long MachineWeight = 13000;
    public const long PreyWeight = 8000;
    public const long HunterWeight = 11500;

    /// <summary>A march's next point counts as reached from here.</summary>
    public const long PointReached = 1500;
    public const long RoomBehindArmies = 10000;

    /// <summary>What is left of the red army for one more star, and for two.</summary>
    public const long KeptForOneStar = 2000;
    public const long KeptForTwoStars = 5000;

    public const long HurtEnoughForCure = 8000;
    public const int NeutralFirstCast = 80;
    public const int NeutralCastEvery = 160;
    public const int FriendCastRound = 120;
    public const int LongEffect = 8;

    /// <summary>How many rounds of a lasting effect are expected to count.</summary>
    public const int ExpectedRounds = 80;

    /// <summary>A point of morale is worth a general's blows for this many seconds.</summary>
    public const int SecondsPerMorale = 3;
    public const int LeastWeather = 80;
    public const int SlowRounds = 8;
    public const int SealRounds = 20;
    public const int Nesting = 2;
}
