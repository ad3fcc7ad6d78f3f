namespace Client;

/// <summary>The graphics quality levels.</summary>
public enum QualityLevel
{
    NotSupport = 0,
    Low = 1,
    Medium = 2,
    High = 3,
    Max = 4,
}
