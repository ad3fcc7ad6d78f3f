namespace Shared;

/// <summary>What a player asks of the kungfu mode; each comes with one number.</summary>
public enum KUNGFU_EVENT_TTYPE
{
    EK_KUNGFU_INFO = 11,

    /// <summary>The lobby was opened or closed: a <see cref="KUNGFU_UI_TYPE"/>.</summary>
    EK_CLOSE_UI = 13,

    /// <summary>The same for the window of the troops.</summary>
    EK_BUZHEN_UI = 14,

    EK_BUZHEN_FINISH = 15,

    /// <summary>Begins a run.</summary>
    EK_ENTER = 21,

    /// <summary>One of the generals that are offered.</summary>
    EK_PICK_CARD = 22,

    EK_PICK_WEAPON = 23,

    /// <summary>Looks for an opponent.</summary>
    EK_SEARCH = 24,

    EK_STOP_SEARCH = 25,

    /// <summary>Opens the chest of a run that is over.</summary>
    EK_REWARD = 26,
}
