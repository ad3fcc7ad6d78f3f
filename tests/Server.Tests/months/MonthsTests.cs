using System.Diagnostics;
using System.Globalization;
using Shared;
using Xunit;

namespace Server.Tests.months;

public sealed class MonthsTests(ITestOutputHelper output)
{
    private const int WeeksUntilAllIsOpen = 2;
    private const int LongestWait = 4;
    private const int DaysBetweenLooks = 10;

    /// <summary>The beginning still works: he gets through his first chapters, and what he taps is hardly ever refused.</summary>
    [Fact]
    public void TheFirstDaysGoWell()
    {
        using var life = new Life();
        var opened = life.Day().Concat(life.Day()).ToList();

        Assert.InRange(life.Won, 24, 60);
        Assert.Contains("Guild", opened);
        Assert.Contains("War Factory", opened);
        Assert.True(life.Player.Refusals.Values.Sum() < 10, string.Join('\n', life.Player.Refusals));
    }

    /// <summary>
    /// Not run with the others: tells what three months of the game are like, and whether they are as they shall be.
    /// DAYS and LUCK in the environment change their number and the chance.
    /// </summary>
    [Fact(Explicit = true)]
    public void ThreeMonths()
    {
        var (days, watch) = (Number("DAYS", 90), Stopwatch.StartNew());
        var (wins, late) = (new List<int> { 0 }, new List<string>());
        using var life = new Life(Number("LUCK", 1));
        output.WriteLine(Life.Heading);
        for (var day = 1; day <= days; day++)
        {
            var opened = life.Day();
            wins.Add(life.Won);
            late.AddRange(day > 7 * WeeksUntilAllIsOpen ? opened : []);
            output.WriteLine($"{day,4}  {life.Describe()}  {string.Join(", ", opened)}");
            if (day % DaysBetweenLooks == 0)
            {
                output.WriteLine($"      power comes from {life.Strengths()}");
            }
        }

        output.WriteLine($"\n{watch.Elapsed.TotalSeconds:F0} s. Minutes a day: {life.Player.Day(days)}\n");
        life.Player.Account().ForEach(output.WriteLine);
        foreach (var (what, times) in life.Player.Refusals.OrderByDescending(static refusal => refusal.Value))
        {
            output.WriteLine($"{times,5} times refused: {what}");
        }

        if (days >= 7 * WeeksUntilAllIsOpen)
        {
            Assert.Empty(late);
            Assert.Empty(life.Closed());
        }

        if (days >= 90)
        {
            var end = wins.IndexOf(wins[^1]);
            Assert.Equal(144, wins[^1]);
            Assert.InRange(end, 60, 90);
            Assert.All(["bandits", "kungfu", "top arena", "world cup", "country war", "letter 31"],
                cause => Assert.True(life.Player.Books.Gave(cause), $"{cause} gives nothing"));
            Assert.All(Enumerable.Range(0, end - LongestWait),
                day => Assert.True(wins[day + LongestWait] > wins[day], $"nothing is won after day {day}"));
        }
    }

    private static int Number(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable(name), CultureInfo.InvariantCulture, out var number) ? number : usual;
}
