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

    // The tests of this project run one after the other, so the first to ask starts the games of all.
    private static readonly Lazy<Dictionary<(string, string), Task<RouteRun>>> _runs = new(static () => Wanted().ToDictionary(
        static run => run,
        static run =>
            RouteRun.Play(Path.Combine(run.Route, run.Language), run.Language, Path.Combine(_project, run.Route + ".route"))));

    public static TheoryData<string, string> Runs => [.. Wanted()];

    [Theory]
    [MemberData(nameof(Runs))]
    public async Task IsPlayedWithoutErrorOrBlemish(string route, string language)
    {
        var run = await _runs.Value[(route, language)];
        Assert.True(run.Code == 0, run.Complaint);
    }

    private static IEnumerable<(string Route, string Language)> Wanted()
    {
        string[] features = (Environment.GetEnvironmentVariable("ROUTE_FEATURES") ?? "").Split(' ',
            StringSplitOptions.RemoveEmptyEntries);
        return from file in Directory.GetFiles(_project, "*.route", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               let route = Path.ChangeExtension(Path.GetRelativePath(_project, file), null).Replace('\\', '/')
               where features.Length == 0 || features.Contains(route.Split('/')[0])
               from language in _languages
               select (route, language);
    }
}
