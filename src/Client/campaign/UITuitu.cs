namespace Client;

/// <summary>The campaign map.</summary>
public class UITuitu : UIScriptBase
{
    public void SetType(int nType) => Unfinished.Request();
}
