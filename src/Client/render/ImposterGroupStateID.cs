namespace Client;

/// <summary>What a crowd does.</summary>
public enum ImposterGroupStateID
{
    ISG_State_Idle = 0,
    ISG_State_Move = 1,
    ISG_State_Attack = 2,
    ISG_State_ClimbUp = 3,
    ISG_State_Die = 4,
}
