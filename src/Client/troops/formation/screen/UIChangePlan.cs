using Engine;

namespace Client;

/// <summary>Changes between the troop plans.</summary>
public class UIChangePlan : Component
{
    public void OnChangePlan(int index) => Unfinished.Request();
    public bool IsDraggablePanelPressed() => false;
}
