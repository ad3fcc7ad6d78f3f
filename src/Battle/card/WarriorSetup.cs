namespace Battle;

/// <summary>A warrior as a battle receives it.</summary>
public sealed record WarriorSetup
{
    /// <summary>0 red, 1 blue, 2 neutral.</summary>
    public int Side { get; init; }
    public float Force { get; init; }
    public float Intelligence { get; init; }
    public float Troops { get; init; }
    public float Morale { get; init; }
    public int Skill { get; init; }
    public int MiliType { get; init; }
    public int Tactic { get; init; }
    public float X { get; init; }
    public float Y { get; init; }
    public int Nation { get; init; }
    public int CsvId { get; init; }
    public int Level { get; init; }
    /// <summary>Bit h puts its skill into slot h of 15.</summary>
    public int SkillOrder { get; init; }
    public int Gender { get; init; }
    /// <summary>Of a created unit: what it can't do.</summary>
    public int Ability { get; init; }
    public float Range { get; init; }
    public float Speed { get; init; }
    public bool Created { get; init; }
    public int Equipment { get; init; }
    public int SoulType { get; init; }
    public int TroopId { get; init; }
    public int Controller { get; init; }
    public int JoinRound { get; init; }
    public int Genre { get; init; }
    public int Quality { get; init; }
    public int Jiangli { get; init; }
    public int Specialization { get; init; }
}
