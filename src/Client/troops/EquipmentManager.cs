using Engine;

namespace Client;

/// <summary>The war equipment on the battlefield.</summary>
public class EquipmentManager : Component
{
    public class Equip { public int id; public int csvid; public float x; public float z; public int life; public bool visible; }

    public void AddEquip(int id) => Unfinished.Request();
    public void TriggerEquip(int id, float x, float y) => Unfinished.Request();
    public void EnterOver(int id) => Unfinished.Request();
    public void TriggerWarrior(int id, List<int> targetIds) => Unfinished.Request();
}
