using Engine;

namespace Client;

/// <summary>All warriors of a fight.</summary>
public class BattleWarriors : Component
{
    public Warrior? GetWarriorByGlobalID(int id) => null;
}
