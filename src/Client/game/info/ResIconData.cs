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
}
