using Shared;
using Xunit;

namespace Desktop.Tests.everyRoute;

/// <summary>
/// Plays each file FEATURE/NAME.route of this project in both languages;
/// "./test FEATURE" narrows that to its own.
/// </summary>
public class EveryRouteTests
{
    private static readonly string _project = Path.Combine(PlayFolder.Checkout, "tests", "Desktop.Tests");
    private static readonly string[] _languages = ["en", "zh_CN"];

    /// <summary>
    /// At the pace of a window and with every frame drawn, where the other runs only draw what they keep.
    /// That takes minutes, so only some routes are played like this too: windows of all kinds, and what comes up late in them.
    /// </summary>
    private const string Watched = "watched";
    private static readonly string[] _watched = ["country_war/tally", "social/mail", "runes/runes"];

    // The tests of this project run one after the other, so the first to ask starts the games of all.
    private static readonly Lazy<Dictionary<(string, string), Task<RouteRun>>> _runs = new(static () => Wanted().ToDictionary(
        static run => run,
        static run => run.Language == Watched
            ? Play(run, _languages[0], "--real-time", "--hour", "10")
            : Play(run, run.Language)));

    /// <summary>Kinds that no route has to picture.</summary>
    private static readonly EBattleType[] _unpictured =
    [
        EBattleType.EBT_None, EBattleType.EBT_Count,

        // The later rounds of a match look like its first, and robbers' camps are met by chance.
        EBattleType.EBT_GLOBAL_ARENA_2, EBattleType.EBT_GLOBAL_ARENA_3, EBattleType.EBT_PlunderPVEBattle,

        // They name an army, a window or a request; what is fought then is of another kind.
        EBattleType.EBT_MERCENARY, EBattleType.EBT_TopTeam, EBattleType.EBT_TuiTu, EBattleType.EBT_GongFang, EBattleType.EBT_RichCard,

        // The server begins none of these.
        EBattleType.EBT_Arena_PVE, EBattleType.EBT_PVP_CASUALFIGHT_AUTO, EBattleType.EBT_ANNIVER_Bandit,
        EBattleType.EBT_FierceBattle_Level, EBattleType.EBT_Kyushue_Level,
    ];

    public static TheoryData<string, string> Runs => [.. Wanted()];

    private static string[] Features =>
        (Environment.GetEnvironmentVariable("ROUTE_FEATURES") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);

    [Theory]
    [MemberData(nameof(Runs))]
    public async Task IsPlayedWithoutErrorOrBlemish(string route, string language)
    {
        var run = await _runs.Value[(route, language)];
        Assert.True(run.Code == 0, run.Complaint);
    }

    /// <summary>A result screen tells nothing of the field.</summary>
    [Fact]
    public async Task EachKindOfBattleIsPicturedInItsMidst()
    {
        Assert.SkipWhen(Features.Length > 0, "Only some of the routes are played.");
        var runs = await Task.WhenAll(_runs.Value.Values);
        Assert.All(Enum.GetValues<EBattleType>().Except(_unpictured), kind => Assert.True(
            Array.Exists(runs, run => run.Said.Contains($"{BattleWatch.Pictured}{kind}\n", StringComparison.Ordinal)),
            $"No route leaves a picture of {kind}."));
    }

    private static Task<RouteRun> Play((string Route, string Way) run, string language, params string[] options) =>
        RouteRun.Play(Path.Combine(run.Route, run.Way), language, Path.Combine(_project, run.Route + ".route"), options);

    private static IEnumerable<(string Route, string Language)> Wanted()
    {
        string[] features = Features;
        return from file in Directory.GetFiles(_project, "*.route", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               let route = Path.ChangeExtension(Path.GetRelativePath(_project, file), null).Replace('\\', '/')
               where features.Length == 0 || features.Contains(route.Split('/')[0])
               from language in _watched.Contains(route) ? [Watched, .. _languages] : _languages
               select (route, language);
    }
}
