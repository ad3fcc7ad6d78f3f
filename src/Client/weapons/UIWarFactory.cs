using Engine;

namespace Client;

/// <summary>The war equipment to place on the formation field.</summary>
public class UIWarFactory : Component
{
    public void InitData() => Unfinished.Request();
    public void SaveEquipmentData() => Unfinished.Request();
}
