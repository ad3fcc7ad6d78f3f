namespace Client;

/// <summary>How many cards a picker lets the player mark.</summary>
public enum ESelectMode
{
    SM_Single = 0,
    SM_Multi = 1,
}
