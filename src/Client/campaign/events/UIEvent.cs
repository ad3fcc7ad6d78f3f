using Engine;

namespace Client;

/// <summary>Shows an adventure's event.</summary>
public class UIEvent : Component
{
    public void StartEventShow(int id) => Unfinished.Request();
    public string GetEventName() => "";
    public bool GetBigEventFlag() => false;
    public int GetDispatchGuid() => 0;
}
