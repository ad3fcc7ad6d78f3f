namespace Client;

/// <summary>One tab of the common window frame.</summary>
public class CommonWindowData
{
    public int nId;
    public string strName = "";
    public string strContent = "";
    public string strIcon = "";
    public string strTexBg = "";
    public bool bShowPrompt;
}
