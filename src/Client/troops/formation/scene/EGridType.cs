namespace Client;

/// <summary>The layers of the formation grid.</summary>
public enum EGridType
{
    EGT_None = 0,
    EGT_Warrior = 1,
    EGT_Equipment = 2,
    EGT_Trap = 3,
    EGT_Count = 4,
}
