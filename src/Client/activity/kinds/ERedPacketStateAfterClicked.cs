namespace Client;

/// <summary>What came of opening a red packet.</summary>
public enum ERedPacketStateAfterClicked
{
    ERPSAC_None = 0,
    ERPSAC_Successed = 1,

    /// <summary>None was left.</summary>
    ERPSAC_Failed1 = 2,

    /// <summary>Its time was over.</summary>
    ERPSAC_Failed2 = 3,
}
