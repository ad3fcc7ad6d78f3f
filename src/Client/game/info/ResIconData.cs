namespace Client;

/// <summary>The texts and pictures by which a resource is shown.</summary>
public class ResIconData
{
    public string strBorder = "";
    public string strIcon = "";
    public string strName = "";
    public string strDesc = "";
    public string strBorderEx = "";
    public string strIconEx = "";

    /// <summary>What the place where it is shown adds to its tip.</summary>
    public string strNote = "";
}
