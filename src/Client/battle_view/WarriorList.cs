namespace Client;

/// <summary>The warriors of one side, by their ids in the fight.</summary>
public class WarriorList
{
    public Dictionary<int, Warrior> m_Warriors = [];

    public Warrior? GetWarriorByGlobalID(int id) => m_Warriors.GetValueOrDefault(id);
}
