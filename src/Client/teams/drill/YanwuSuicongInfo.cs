using System.Globalization;
using Shared;

namespace Client;

/// <summary>A follower in the drill, with what he adds to his commander.</summary>
public class YanwuSuicongInfo
{
    private const int Slots = 4;

    public YanwuSuicongInfo(int id, int commanderId, ETroopRoles role)
    {
        (CsvId, CommanderCsvId, Role) = (id, commanderId, role);
        if (!IsValid || commanderId == VelmorDef.INVALID_CARD_GUID)
        {
            return;
        }

        var (own, linked) = (GetBonusByRole(id, role), GetLianxieBonusByRole(commanderId, id, role));
        (BonusValue, IsLianxie) = (own + linked, linked > 0);
        var (name, value) = (Cards.KungfuCard(id)?.Name() ?? "", own.ToString(CultureInfo.InvariantCulture));
        ZengqiangDesc = UTF8String.GetFolloerDescText(IsValid, role, name, value, true)
            .Replace("\r\n", "", StringComparison.Ordinal);
        var friendship = UT_UIHelper.AddColor(Cards.CoopNameByCsvID(commanderId, id), "[ff3c00]", false);
        LianxieDesc = $"{friendship}  {ConstString.Lan("Additional")}{ConstString.Lan("Colon")}"
            + UT_UIHelper.AddColor(Short(linked), "[ffdb00]", false);
    }

    public int CsvId { get; set; }
    public int CommanderCsvId { get; set; }
    public ETroopRoles Role { get; set; }
    public string ZengqiangDesc { get; set; } = "";

    /// <summary>What he adds on top under this commander.</summary>
    public string LianxieDesc { get; set; } = "";
    public bool IsLianxie { get; set; }

    /// <summary>Both bonuses together.</summary>
    public float BonusValue { get; set; }

    public bool IsValid => CsvId != VelmorDef.INVALID_CARD_GUID;

    public string BonusDescInCardList =>
        AbilityName(Role) is { } key ? $"{ConstString.Lan(key)} +  [ffd700]{Short(BonusValue)}[-]" : "";

    private static SYSCardSystem Cards => SYSCardSystem.Instance();

    public static YanwuSuicongInfo GenerateDefaultSuicong() =>
        new(VelmorDef.INVALID_CARD_GUID, VelmorDef.INVALID_CARD_GUID, ETroopRoles.TR_None);

    public static List<YanwuSuicongInfo> GenerateFourDefaultSuicong() =>
        [.. Enumerable.Range(0, Slots).Select(static _ => GenerateDefaultSuicong())];

    /// <summary>Of the ability that the role raises; an attendant raises the morale that the side begins with.</summary>
    public static float GetBonusByRole(int retinueCsvId, ETroopRoles role) => role == ETroopRoles.TR_Maid
        ? (float)(Cards.KungfuCard(retinueCsvId)?.BattleMoraleBonus() ?? 0)
        : Cards.GetRetinueBonusByCsvID(retinueCsvId, UIBuduiSuicong.GetCardType(role));

    public static float GetLianxieBonusByRole(int commanderCsvId, int retinueCsvId, ETroopRoles role) =>
        role == ETroopRoles.TR_Maid
            ? (float)Cards.GetCoopBattleMoraleByCsvID(commanderCsvId, retinueCsvId)
            : Cards.GetCoopBonusByCsvID(commanderCsvId, retinueCsvId, UIBuduiSuicong.GetCardType(role));

    public YanwuSuicongInfo Clone() => (YanwuSuicongInfo)MemberwiseClone();

    private static string Short(float value) => value.ToString("0.##", CultureInfo.InvariantCulture);

    private static string? AbilityName(ETroopRoles role) => role switch
    {
        ETroopRoles.TR_Forward => "Force",
        ETroopRoles.TR_Counsellor => "Intelligence",
        ETroopRoles.TR_Assistant => "Strength",
        ETroopRoles.TR_Maid => "InitialMorale",
        _ => null,
    };
}
