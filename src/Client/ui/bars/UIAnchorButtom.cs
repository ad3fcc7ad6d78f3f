using Engine;

namespace Client;

/// <summary>The bar at the bottom edge with the help button.</summary>
public class UIAnchorButtom : Component
{
    public void SetData(UIHelp.HelpItem eType) => Unfinished.Request();
    public void SetContent(string strContent) => Unfinished.Request();
}
