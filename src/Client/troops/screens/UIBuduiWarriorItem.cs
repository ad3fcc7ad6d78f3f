using Engine;

namespace Client;

/// <summary>One troop of the troop screen.</summary>
public class UIBuduiWarriorItem : Component
{
    public void SetTroopIndex(int nTroopIndex) => Unfinished.Request();
}
