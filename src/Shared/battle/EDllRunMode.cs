namespace Shared;

/// <summary>How a battle runs; the values combine.</summary>
public enum EDllRunMode
{
    RM_TIMELIMIT = 1,
    RM_MANUAL = 2,
    RM_AUTO = 4,
    RM_REPLAY = 8,
    RM_VERIFY = 16,
}
