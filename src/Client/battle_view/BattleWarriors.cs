using Engine;
using Shared;

namespace Client;

/// <summary>All warriors of a fight.</summary>
public class BattleWarriors : Component
{
    public Warrior? GetWarriorByGlobalID(int id) => null;
    public WarriorList? GetMilitary(ESide eSide) => null;
}
