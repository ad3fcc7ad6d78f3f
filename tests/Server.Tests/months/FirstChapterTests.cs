using System.Globalization;
using Shared;
using Xunit;

namespace Server.Tests.months;

public sealed class FirstChapterTests(ITestOutputHelper output)
{
    private const int Firsts = 4;

    // The levels whose enemies are mostly of one arm, by their place.
    private static readonly int[] _lessons = [2, 4, 8, 11];

    /// <summary>
    /// Two newcomers for each first general, of whom one takes every gift at once and puts it into his generals, and the other
    /// none. The environment variable LEVELS=22 lets them play nearly two chapters.
    /// </summary>
    [Fact]
    public void GiftsHelpANewcomerButDontFightForHim()
    {
        var levels = int.TryParse(Environment.GetEnvironmentVariable("LEVELS"), CultureInfo.InvariantCulture, out var asked)
            ? asked
            : CampaignLevels.PerChapter;
        var lives = Enumerable.Range(0, 2 * Firsts).AsParallel().AsOrdered().Select(life => Play(life / 2, life % 2 == 1)).ToList();
        foreach (var (place, met) in lives[0].Index())
        {
            output.WriteLine($"{met.Level.strSectionName,-24} {met.Level.nStandardZhanli,5}  {string.Join(" | ", lives.Select(life => Describe(life[place])))}");
        }

        Assert.All(lives, static life => Assert.InRange(life.Take(CampaignLevels.PerChapter).Sum(static met => met.Lost), 0, 2));

        // One in eight may be so lucky with his draws that he needs no lesson.
        Assert.All(_lessons, lesson =>
        {
            Assert.InRange(lives.Average(life => life[lesson].Heeded), 0.9, 1);
            Assert.InRange(lives.Average(life => life[lesson].Unheeded) ?? 0, 0, 0.2);
        });
        var (frugal, greedy) = (Powers(0), Powers(1));
        Assert.All(frugal.Zip(greedy), static power => Assert.InRange(power.Second / power.First, 1, 1.4));

        List<FirstMeeting> Play(int first, bool takesGifts)
        {
            using var life = new Life(luck: first + 1, first: first);
            return life.Player.MeetTheCampaign(levels, takesGifts);
        }

        List<double> Powers(int kind) => [.. Enumerable.Range(0, CampaignLevels.PerChapter)
            .Select(place => lives.Where((_, life) => life % 2 == kind).Average(life => life[place].Power))];
    }

    /// <summary>
    /// Whoever spends all souls on the general whom he chose first learns from a defeat, and not by one defeat for each thing.
    /// The environment variable LUCKS=12 deals more of them, of whom one in twenty loses a third time.
    /// </summary>
    [Fact]
    public void WhoRaisesOnlyHisFavouriteIsSoonToldBetter()
    {
        var lucks = int.TryParse(Environment.GetEnvironmentVariable("LUCKS"), CultureInfo.InvariantCulture, out var asked) ? asked : 2;
        var lives = Enumerable.Range(0, lucks * Firsts).AsParallel().AsOrdered().Select(static life =>
        {
            using var own = new Life(luck: 1 + (life / Firsts), first: life % Firsts);
            return own.Player.MeetTheCampaignWithAFavourite(CampaignLevels.PerChapter);
        }).ToList();
        lives.ForEach(life => output.WriteLine($"{string.Join(' ', life)}  {life.Sum()}"));
        Assert.All(lives, static life => Assert.InRange(life.Max(), 0, 2));
        Assert.InRange(lives.Average(static life => life.Sum()), 0, 4);
    }

    private static string Describe(FirstMeeting met) =>
        $"{met.Power,5} {100 * met.Heeded,3:F0}/{(met.Unheeded is { } wins ? $"{100 * wins:F0}" : "-"),-3} {met.Lost}";
}
