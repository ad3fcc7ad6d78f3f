using Engine;

namespace Client;

/// <summary>Switches the touch areas of several controls at once.</summary>
public class UIPanelSwitch : Component
{
    public void SetCollider(bool enable) => Unfinished.Request();
}
