using Engine;

namespace Client;

/// <summary>A general with soldiers on the battlefield.</summary>
public class Warrior : Component
{
    public bool IsCreature() => false;
    public int GetCSVID() => 0;
    public WarriorData? GetData() => null;
    public int GetSkillID() => 0;
}
