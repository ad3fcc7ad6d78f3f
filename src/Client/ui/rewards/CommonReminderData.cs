namespace Client;

/// <summary>An entry of a reminder screen.</summary>
public class CommonReminderData
{
    /// <summary>The window that its button opens.</summary>
    public int nUIType = -1;

    /// <summary>Picture behind.</summary>
    public string strParam1 = "";

    /// <summary>Picture of the content.</summary>
    public string strParam2 = "";

    /// <summary>Explanation.</summary>
    public string strParam3 = "";

    /// <summary>Title.</summary>
    public string strParam4 = "";
}
