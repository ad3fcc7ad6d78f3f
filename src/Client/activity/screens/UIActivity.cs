namespace Client;

/// <summary>The activity window.</summary>
public class UIActivity : UIScriptBase
{
    public void SetDefaultActivity(int nId) => Unfinished.Request();

    public void ShowPanel(int nActivityId, bool bRestPosition) => Unfinished.Request();
}
