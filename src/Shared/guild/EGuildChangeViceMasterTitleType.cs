namespace Shared;

/// <summary>How a member's post changes.</summary>
public enum EGuildChangeViceMasterTitleType
{
    CHANGE_UP_TO_VICE_MASTER = 0,
    CHANGE_DOWN_FROM_VICE_MASTER = 1,

    /// <summary>The master hands the guild over.</summary>
    CHANGE_UP_FROM_VICE_MASTER = 2,
}
