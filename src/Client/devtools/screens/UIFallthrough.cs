using Engine;

namespace Client;

/// <summary>Shows in the log whether a tap reaches its object.</summary>
public class UIFallthrough : Component
{
    public void OnClick() => DebugEx.Log("click me !");
}
