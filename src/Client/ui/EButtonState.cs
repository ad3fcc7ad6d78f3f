namespace Client;

/// <summary>The states of a button.</summary>
public enum EButtonState
{
    EBS_Normal = 1,
    EBS_Disable = 2,
    EBS_Finish = 3,
}
