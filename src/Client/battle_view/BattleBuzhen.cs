using Engine;

namespace Client;

/// <summary>The formation scene.</summary>
public class BattleBuzhen : Component
{
    public void AddEquipment(EquipmentManager.Equip? equip) => Unfinished.Request();
    public PathArrow? GetPathArrow() => null;
}
