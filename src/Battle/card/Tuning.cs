namespace Battle;

/// <summary>Numbers of the rules that no table holds.</summary>
internal static class Tuning
{
    public const int LastRound = 3000;
    public const int FirstCastRound = 40;
    public const long StartMorale = 3000;
    public const long HighestMorale = 12000;
    public const long Grief = 1000;
    public const long MoralePerPowerLevel = 100;
    public const long MostMoraleForPower = 1000;

    public const int Form = 2500;
    public const long Weakest = 8000;
    public const long Shots = 8400;
    public const long CriticalChance = 1000;
    public const long CriticalPower = 20000;
    public const long SideHit = 7000;
    public const long ArmourLimit = 6000;

    public const int DesperateRound = 260;
    public const long DesperationPerRound = 100;
    public const long MostDesperation = 20000;

    public const long SightRange = 22000;
    public const long ChargeRun = 15000;
    public const int StaggerRounds = 4;
    public const long RoomBetween = 6000;
    public const long CrowdMalus = 20000;
    public const int CrowdSize = 2;

    public const long HurtEnoughForCure = 8000;
    public const int NeutralFirstCast = 80;
    public const int NeutralCastEvery = 160;
    public const int FriendCastRound = 120;
    public const int LongEffect = 8;
    public const int LeastWeather = 80;
    public const int SlowRounds = 8;
    public const int SealRounds = 20;
    public const int Nesting = 2;
}
