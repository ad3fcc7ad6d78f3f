using Shared;

namespace Client;

/// <summary>A follower in the drill mode.</summary>
public class YanwuSuicongInfo(int csvId, int commanderCsvId, ETroopRoles role)
{
    private const int Slots = 4;

    public int CsvId { get; set; } = csvId;
    public int CommanderCsvId { get; set; } = commanderCsvId;
    public ETroopRoles Role { get; set; } = role;
    public string ZengqiangDesc { get; set; } = "";
    public string LianxieDesc { get; set; } = "";
    public bool IsLianxie { get; set; }

    /// <summary>With the linked bonus.</summary>
    public float BonusValue { get; set; }

    public bool IsValid => CsvId != VelmorDef.INVALID_CARD_GUID;
    public string BonusDescInCardList => "";

    public static YanwuSuicongInfo GenerateDefaultSuicong() => new(VelmorDef.INVALID_CARD_GUID, 0, ETroopRoles.TR_None);
    public static List<YanwuSuicongInfo> GenerateFourDefaultSuicong() => [.. Enumerable.Range(0, Slots).Select(static _ => GenerateDefaultSuicong())];

    public YanwuSuicongInfo Clone() => (YanwuSuicongInfo)MemberwiseClone();
}
