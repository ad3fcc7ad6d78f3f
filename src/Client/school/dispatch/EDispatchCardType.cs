namespace Client;

/// <summary>Who says a line of CSVDispatchDialog.</summary>
public enum EDispatchCardType
{
    /// <summary>Whoever leaves.</summary>
    EDCT_Start = 0,
    EDCT_MJ = 1,
    EDCT_JJ = 2,
    EDCT_ZJ = 3,
    EDCT_CS = 4,
    EDCT_NJ = 5,
}
