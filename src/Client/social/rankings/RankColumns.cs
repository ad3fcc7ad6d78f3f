using System.Globalization;
using Shared;
using static Shared.ERankType;

namespace Client;

/// <summary>What the three columns of a ranking say: each kind has a meaning of its own for its numbers.</summary>
/// <param name="Third">Null where the kind is none of these: an activity's list, or one that nobody has laid out.</param>
public readonly record struct RankColumns(string First, string Second = "", string? Third = "")
{
    /// <summary>Quarters of a second.</summary>
    private const int BanditTicksPerSecond = 4;

    private static SYSInfoSystem Info => SYSInfoSystem.Instance();

    public static RankColumns Of(SYSRankingSystem.TopListItem row)
    {
        var guild = row.guildName.Length > 0 ? row.guildName : ConstString.Lan("UI_SystemNotice1");
        var server = Info.GetAllRegionServerName(row.serverId);
        return row.eType switch
        {
            ERT_Plunder => new(Number(row.param1), Number(row.param2)),
            ERT_Consume => new(Text(row.maxZhanli), guild),
            ERT_Arena => new(row.param1, guild, row.param2),
            ERT_Guild => new(row.param2, Text(row.maxZhanli), Points(row.param3)),
            ERT_OpenServerOccupation or ERT_OpenServerPower or ERT_OpenServerStage => new(Number(row.param2)),
            ERT_PeriodicRank => new(Number(row.param2), server),
            ERT_Zhanli => new(Number(row.param2), guild),
            ERT_WorldZhanli => new(Number(row.param2), Info.GetLocalRegionServerName(row.serverId)),
            ERT_KungfuDaily => new(server, SYSKungfuSystem.Instance().GetLevelName(Whole(row.param1)), Points(row.param1)),
            ERT_KungfuGlobal => new(server, Points(row.param1),
                (Whole(row.param2) / 100f).ToString("G7", CultureInfo.InvariantCulture) + "%"),
            ERT_Rune => new(server, Stage(row.param2)),
            ERT_BattleArray => new(Number(row.param2), CSVBattleArrayTopList.Instance().GetItem(row.rank)?.sTitle ?? ""),
            ERT_Kyushu or ERT_FierceBattle => new(server, Stage(Text(Result(row).Stage)), Duration(Result(row).Seconds)),
            ERT_TopArena => new(TopArenaTitle(row.param2), Info.GetLocalRegionServerName(row.serverId), row.param3),
            ERT_SpeedLevel => new("", Whole(row.param2) + ConstString.Lan("UI_Second")),
            ERT_Answer1 or ERT_Answer2 => new(Text(row.maxZhanli), Number(row.param1), Number(row.param2)),
            >= ERT_AnniverBandit and <= ERT_AnniverBandit5 => new(Number(row.param1), server),
            ERT_Bandit => new("", Whole(row.param2) / BanditTicksPerSecond + ConstString.Lan("UI_Second")),
            _ => new(Number(row.param2), server, null),
        };
    }

    public static int Whole(string text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public static long Long(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>A result as the server wrote it. Rankings have all numbers in full: short ones would look out of order.</summary>
    public static string Number(string text) =>
        long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? Text(number) : text;

    private static (int Stage, int Seconds) Result(SYSRankingSystem.TopListItem row) =>
        StageScore.Read(row.eType, Long(row.param2));

    private static string Text(long number) => StringHelper.NumberSpilt(number);

    private static string Points(string number) => ConstString.LanFormat("UI_RankTitle12", Whole(number));

    private static string Stage(string number) => ConstString.LanFormat("UI_ActivityNotice26", number);

    private static string Duration(int seconds) => UT_TimeSystem.Instance().FormatCountdownMutil(seconds, true);

    private static string TopArenaTitle(string score) =>
        SYSTopArenaSystem.Instance().GetCSVTopArenaTitleItemByScore(Whole(score)) is { } title
            ? $"{title.strName} ({Whole(score):N0})"
            : score;
}
