namespace Client;

/// <summary>The pages of the returning player's event.</summary>
public enum EReturnUIType
{
    ERT_DAILY = 0,
    ERT_7DAYS = 1,
    ERT_CALLER = 2,
    ERT_Count = 3,
}
