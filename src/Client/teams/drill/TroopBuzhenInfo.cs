namespace Client;

/// <summary>A troop on the formation field of the drill.</summary>
public class TroopBuzhenInfo(
    int csvId, int zhanFa, float posX, float posY, int skillPriority, float needMorale, int force, int intel, int troops,
    int level, int miliType)
{
    /// <summary>An empty place for 0.</summary>
    public TroopBuzhenInfo(int csvId)
        : this(csvId, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0)
    {
    }

    /// <summary>The commander, a row of CSVCard.</summary>
    public int CsvId { get; set; } = csvId;

    public int Zhanfa { get; set; } = zhanFa;

    /// <summary>Relative to the field, across and in depth.</summary>
    public float PosX { get; set; } = posX;
    public float PosY { get; set; } = posY;

    /// <summary>0 while his skill isn't in the order of skills.</summary>
    public int SkillPriority { get; set; } = skillPriority;

    /// <summary>What the commander's skill costs.</summary>
    public float NeedMorale { get; set; } = needMorale;

    public int ForceValue { get; set; } = force;
    public int IntelligenceValue { get; set; } = intel;
    public int TroopsValue { get; set; } = troops;
    public int Level { get; set; } = level;
    public int MiliType { get; set; } = miliType;

    public TroopBuzhenInfo Clone() => (TroopBuzhenInfo)MemberwiseClone();
}
