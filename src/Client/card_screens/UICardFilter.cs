using Engine;

namespace Client;

/// <summary>The panel in which a player says which cards a list shows.</summary>
public class UICardFilter : Component
{
    public void ClearList() => Unfinished.Request();
}
