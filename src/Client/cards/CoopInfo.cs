namespace Client;

/// <summary>A bonus that a general has together with another.</summary>
public class CoopInfo
{
    public int nCoopID;
    public string strCoopName = "";
    public double fCoopBonus;
}
