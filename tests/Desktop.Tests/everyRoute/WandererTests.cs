using System.Globalization;
using Shared;
using Xunit;

namespace Desktop.Tests.everyRoute;

/// <summary>
/// The wanderer on ways that nobody has gone before, each from where a route ends, every other in Chinese: "./test wander 40".
/// Those with the same seed each time are routes called "wanderer".
/// </summary>
public class WandererTests
{
    private const int Acts = 300;

    /// <summary>A route with one of these steps doesn't end in the game, or expects errors that would hide others.</summary>
    private static readonly string[] _left = ["launch ", "expect ", "ended", "wander "];

    private static readonly string _routes = Path.Combine(PlayFolder.Checkout, "tests", "Desktop.Tests");

    public static TheoryData<string, string, int> Ways()
    {
        var starts = Directory.GetFiles(_routes, "*.route", SearchOption.AllDirectories)
            .Where(static file => File.ReadAllText(file) is var steps && !Array.Exists(_left, steps.Contains)).ToArray();
        int count = int.Parse(Environment.GetEnvironmentVariable("WANDERERS") ?? "1", CultureInfo.InvariantCulture);
        TheoryData<string, string, int> ways = [];
        for (int way = 0; way < count; way++)
        {
            string start = Random.Shared.GetItems(starts, 1)[0];
            ways.Add(Path.GetRelativePath(_routes, start), way % 2 == 0 ? "en" : "zh_CN", Random.Shared.Next(100_000));
        }

        return ways;
    }

    [Theory(Explicit = true, DisableDiscoveryEnumeration = true)]
    [MemberData(nameof(Ways))]
    public async Task HeFindsNothingAndHisWayBack(string start, string language, int seed)
    {
        string way = await File.ReadAllTextAsync(Path.Combine(_routes, start), TestContext.Current.CancellationToken);
        var run = await RouteRun.Play(Path.Combine("wanderer", $"{seed}"), language, $"{way}\nwander {Acts} {seed}");
        Assert.True(run.Code == 0, $"From the end of {start}, in {language}, wander {Acts} {seed}: {run.Complaint}");
    }
}
