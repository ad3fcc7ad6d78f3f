using Engine;

namespace Client;

/// <summary>The player's own figure in the city.</summary>
public class CityPlayer : Component
{
    public void SetCurConvNPCID(int nNPCID) => Unfinished.Request();
    public void UpdateConversation() => Unfinished.Request();
}
