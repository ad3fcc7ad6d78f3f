using System.Diagnostics;
using System.Globalization;
using Shared;
using Xunit;

namespace Server.Tests.months;

public sealed class MonthsTests(ITestOutputHelper output)
{
    private const int DaysOfNews = 45;
    private const int LongestWait = 4;
    private const int DaysBetweenLooks = 10;
    private const int DaysOfASeason = 7;

    // Every second newcomer meets 18, and hardly one more than 19.
    private const int SystemsOfTheFirstDay = 20;

    // Taps on the thirtieth day that only fetch what waits, and the generals' own share of an army's power on the sixtieth.
    private const int MostFetched = 120;
    private const int LeastOfTheirOwn = 25;

    // The share of his souls that a player who calculates may buy. What they do for his power also depends on his luck with
    // generals.
    private const double MostBought = 0.25;

    // How many times as much an order may bring elsewhere as in the campaign.
    private const double BestUse = 2;

    // The share of what comes in that must have been of use after three months.
    private const double LeastUsed = 0.4;

    private static readonly (ERewardType Kind, int Parameter)[] _materials =
    [
        (ERewardType.RT_Jade, 0), (ERewardType.RT_Renown, 0), (ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_SCHOOL_SPEED),
        .. Enumerable.Range(0, CardStones.Types).Select(static type => (CardStones.Kind(type), 0)),
    ];

    private static readonly string[] _ofHisOwn = ["table", "quality", "Advanced", "Juexing"];

    /// <summary>
    /// The first weeks of three players, of whom one buys whatever gives most for a diamond, and one joins all events: the
    /// beginning works, there is always a next thing, no bargain is worth more than playing, and no event makes the campaign's
    /// sweeps, or itself, a mistake.
    /// </summary>
    [Fact]
    public void TheFirstWeeksGoWell()
    {
        const int Days = 14;
        using var usual = new Life();
        using var clever = new Life(purse: Purse.Bargains);
        using var joiner = new Life(joinsEvents: true);
        Life[] all = [usual, clever, joiner];
        var news = all.AsParallel().AsOrdered().Select(static life => Enumerable.Range(0, Days).Select(_ => life.Day()).ToList())
            .ToList()[0];
        var bought = clever.Player.Books.Share(ERewardType.RT_CardSoul, "shop", "packages", "market 1", "banquets", "blessings",
            "taking books apart");
        output.WriteLine(
            $"Power on day {Days}: {usual.Power}, of a clever player {clever.Power}, who bought {bought:P0} of his souls.");

        Assert.Contains("Estates", news[0]);
        Assert.InRange(news[0].Count(Life.IsSystem), 8, SystemsOfTheFirstDay);
        AssertThereIsNews(news);
        Assert.InRange(usual.Won, 40, 110);
        Assert.InRange(bought, 0.05, MostBought);
        Assert.InRange(joiner.Player.Books.Balance(
            ERewardType.RT_CardSoul, "jigsaw", "blessings", "banquets", "red packets", "quiz"), 0, int.MaxValue);
        Assert.All(all, static life => Assert.InRange(
            life.Player.Paid()[0].Souls, 0, BestUse * life.Player.Paid().Find(static use => use.Use == "sweeps").Souls));
        Assert.All([usual, clever], static life =>
            Assert.True(life.Player.Refusals.Values.Sum() < 40, string.Join('\n', life.Player.Refusals)));
    }

    /// <summary>
    /// Not run with the others: tells what three months of the game are like, and whether they are as they should be. The
    /// environment variables DAYS and LUCK change their number and the chance, MINUTES how long he plays at a time and VISITS how
    /// often a day, BEGINS the world's first day (2027-10-01). EVENTS=1 lets him join all events, and CLEVER=1 buy whatever gives
    /// most for a diamond, 2 only souls and 3 only draws.
    /// </summary>
    [Fact(Explicit = true)]
    public void ThreeMonths()
    {
        var (days, watch) = (Number("DAYS", 90), Stopwatch.StartNew());
        var (wins, news) = (new List<int> { 0 }, new List<List<string>>());
        var standings = new List<(int Hell, int Arena, int TopArena)>();
        var (strengths, fetched) = (new List<List<(string Source, int Percent)>>(), new List<int>());
        using var life = new Life(Number("LUCK", 1), (Purse)Number("CLEVER", 0), Number("MINUTES", 20),
            DateOnly.TryParse(Environment.GetEnvironmentVariable("BEGINS"), CultureInfo.InvariantCulture, out var begins)
                ? begins
                : null, visits: Number("VISITS", 3), joinsEvents: Number("EVENTS", 0) != 0);
        output.WriteLine(Life.Heading);
        for (var day = 1; day <= days; day++)
        {
            news.Add(life.Day());
            wins.Add(life.Won);
            output.WriteLine($"{day,4}  {life.Describe()}  {string.Join(", ", news[^1])}");
            if (day % DaysOfASeason == DaysOfASeason - 1)
            {
                standings.Add(life.Standing());
                output.WriteLine($"      hell campaign {standings[^1].Hell}, arena place {standings[^1].Arena}, top arena place {standings[^1].TopArena}");
            }

            if (day % DaysBetweenLooks == 0)
            {
                strengths.Add(life.Strengths());
                fetched.Add(life.Fetched.Sum(static taps => taps.Taps));
                output.WriteLine($"      power comes from {string.Join(", ", strengths[^1].Select(static each => $"{each.Source} {each.Percent}"))}");
                output.WriteLine($"      still has {string.Join(", ", life.Player.Materials())}");
                output.WriteLine($"      an order brings {string.Join(", ", life.Player.Paid().Select(static use => $"{use.Use} {use.Souls:F0}"))}");
                output.WriteLine($"      fetched: {string.Join(", ", life.Fetched.Select(static taps => $"{taps.What} {taps.Taps}"))}");
            }
        }

        output.WriteLine($"\n{watch.Elapsed.TotalSeconds:F0} s. Minutes a day: {life.Player.Day(days)}\n");
        output.WriteLine($"Still closed: {string.Join(", ", life.Closed())}\n");
        life.Player.Account().ForEach(output.WriteLine);
        foreach (var (what, times) in life.Player.Refusals.OrderByDescending(static refusal => refusal.Value))
        {
            output.WriteLine($"{times,5} times refused: {what}");
        }

        AssertThereIsNews(news);
        if (days >= 90)
        {
            var end = wins.IndexOf(wins[^1]);
            Assert.Empty(life.Closed());
            Assert.Equal(144, wins[^1]);
            Assert.InRange(end, 60, 90);
            Assert.True(standings[end / DaysOfASeason].Hell < 2 * CampaignLevels.PerChapter, "After the campaign nothing is left to win.");
            // Whoever hunts for bargains looks at more markets than he must.
            Assert.InRange(fetched[2], 0, Number("CLEVER", 0) == 0 ? MostFetched : int.MaxValue);
            Assert.True(strengths[5].Where(static each => _ofHisOwn.Contains(each.Source)).Sum(static each => each.Percent)
                >= LeastOfTheirOwn, "The generals themselves hardly count.");
            Assert.All(["bandits", "kungfu", "top arena", "world cup", "country war", "letter 31"],
                cause => Assert.True(life.Player.Books.Gave(cause), $"{cause} gives nothing"));
            Assert.All(_materials, material =>
            {
                var (come, gone) = life.Player.Books.Total(material.Kind, material.Parameter);
                Assert.True(gone >= LeastUsed * come, $"of {come} {material} only {gone} were of use");
            });
            Assert.All(Enumerable.Range(0, end - LongestWait),
                day => Assert.True(wins[day + LongestWait] > wins[day], $"nothing is won after day {day}"));
        }
    }

    /// <summary>Something opens or begins at least every few days.</summary>
    private static void AssertThereIsNews(List<List<string>> news) =>
        Assert.All(Enumerable.Range(0, Math.Max(0, Math.Min(news.Count, DaysOfNews) - LongestWait)), day =>
            Assert.True(news.Skip(day).Take(LongestWait).Any(static today => today.Count > 0), $"nothing is new after day {day}"));

    private static int Number(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out var number) ? number : usual;
}
