namespace Client;

/// <summary>The states of a button.</summary>
public enum EButtonState
{
    EBS_None = 0,
    EBS_Disable = 1,
    EBS_Nomral = 2,
    EBS_Finish = 3,
}
