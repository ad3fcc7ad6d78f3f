namespace Shared;

/// <summary>What a piece of war equipment does to those it reaches.</summary>
public enum ETrapEffect
{
    TE_Trap_Start = 0,
    TE_Trap_Damage = 1,
    TE_Trap_Buff = 2,
    TE_Trap_Ability = 3,
    TE_Trap_Battle = 4,
    TE_Trap_Create = 5,
    TE_Trap_Cure = 6,
    TE_Count = 7,
}
