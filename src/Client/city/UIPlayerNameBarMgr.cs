using Engine;

namespace Client;

/// <summary>The name bars over the players in the city.</summary>
public class UIPlayerNameBarMgr : Component
{
    public static UIPlayerNameBarMgr? Instance { get; set; }

    public void ShowAll(bool bShow) => Unfinished.Request();
}
