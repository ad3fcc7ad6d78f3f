namespace Client;

/// <summary>The challenge window.</summary>
public class UIChallenge : UIScriptBase
{
    public void ShowLevelPanel(int nId) => Unfinished.Request();
    public void SetUICloseStyle(bool bCloseUIImmediate) => Unfinished.Request();
}
