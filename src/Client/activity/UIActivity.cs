namespace Client;

/// <summary>The activity window.</summary>
public class UIActivity : UIScriptBase
{
    public void SetDefaultActivity(int nId) => Unfinished.Request();
}
