namespace Client;

/// <summary>Where items come from.</summary>
public enum EResItemType
{
    RIT_ResProduce = 0,
    RIT_Decompose = 1,
    RIT_LevelByCardSoul = 2,
    RIT_LevelByWarrior = 3,
    RIT_Lottery = 4,
    RIT_Challenge = 5,
    RIT_Hero = 6,
    RIT_Mall = 7,
    RIT_Activity = 8,
    RIT_None = 9,
}
