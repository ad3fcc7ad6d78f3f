namespace Client;

/// <summary>Where a card is in use.</summary>
public enum ECardUsingState
{
    CUS_Commander = 1,
    CUS_Xianfeng = 2,
    CUS_Junshi = 3,
    CUS_Fujiang = 4,
    CUS_Shinv = 5,
    CUS_ShowCard = 7,
    CUS_School = 8,
    CUS_PlanBase = 20,
    CUS_Plan1 = 21,
    CUS_Plan2 = 22,
    CUS_Plan3 = 23,
    CUS_Plan4 = 24,
    CUS_Plan5 = 25,
    CUS_Plan6 = 26,
    CUS_Plan7 = 27,
    CUS_Plan8 = 28,
    CUS_Plan9 = 29,
    CUS_Plan10 = 30,
    CUS_Free = 31,
}
