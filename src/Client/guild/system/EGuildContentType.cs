namespace Client;

/// <summary>The texts of a guild that its leaders write.</summary>
public enum EGuildContentType
{
    EGCT_Notice = 0,
    EGCT_Desc = 1,
    EGCT_Msg = 2,
    EGCT_Name = 3,
}
