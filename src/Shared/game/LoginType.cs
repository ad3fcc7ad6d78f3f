namespace Shared;

/// <summary>How a player came to log in.</summary>
public enum LoginType
{
    ELT_Normal = 0,
    ELT_Reconnection = 1,
    ELT_AutoReconnection = 2,
}
