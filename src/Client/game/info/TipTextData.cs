namespace Client;

/// <summary>The texts of a text tip.</summary>
public class TipTextData
{
    public string strTitle = "";
    public string strContent = "";
    public string strUnlock = "";
    public ETipType eType;
}
