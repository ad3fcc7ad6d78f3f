using Shared;

namespace Client;

/// <summary>A drafted general as the drill fields him.</summary>
public class YanwuCardInfo(int csvId, int force, int intel, int troops, int level, int miliType)
{
    public const int FEMALE = 2;

    public int CsvId { get; set; } = csvId;
    public int ForceValue { get; set; } = force;
    public int IntelligenceValue { get; set; } = intel;
    public int TroopsValue { get; set; } = troops;
    public int Level { get; set; } = level;
    public int MiliType { get; set; } = miliType;

    /// <summary>The three values together, not doubled as power is.</summary>
    public int ZhanliValue => ForceValue + IntelligenceValue + TroopsValue;

    public float MoraleBonus => YanwuSuicongInfo.GetBonusByRole(CsvId, ETroopRoles.TR_Maid);

    public bool IsFemale => CSVCard.Instance().GetItem(CsvId)?.nGender == FEMALE;

    public YanwuCardInfo Clone() => (YanwuCardInfo)MemberwiseClone();
}
