namespace Client;

/// <summary>What a newcomer is rewarded for.</summary>
public enum ENewPlayerUIType
{
    ENP_Login = 1,
    ENP_Tast = 2,
    ENP_Count = 3,
}
