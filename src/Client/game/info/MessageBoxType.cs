namespace Client;

/// <summary>How a notice is shown.</summary>
public enum MessageBoxType
{
    Normal = 0,
    Advanced = 1,
}
