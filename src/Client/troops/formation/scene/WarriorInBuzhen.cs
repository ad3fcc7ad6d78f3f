using Engine;

namespace Client;

/// <summary>A general on the formation field.</summary>
public class WarriorInBuzhen : Component
{
    public void Destroy() => Unfinished.Request();
    public void SetFormation(int nSoldires) => Unfinished.Request();
    public void UpdateFormationPosition() => Unfinished.Request();
}
