namespace Client;

/// <summary>The window in which one card after the other is worked on.</summary>
public class UICardOperation : UIScriptBase
{
    public void SetData(List<int>? kList, bool bShowRedPoint) => Unfinished.Request();
}
