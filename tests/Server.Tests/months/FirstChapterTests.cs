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
    /// none. Much depends on which generals they draw: where these few look wrong, many more decide. The environment variable
    /// LEVELS=22 lets them play nearly two chapters.
    /// </summary>
    [Fact]
    public void GiftsHelpANewcomerButDontFightForHim()
    {
        var levels = int.TryParse(Environment.GetEnvironmentVariable("LEVELS"), CultureInfo.InvariantCulture, out var asked)
            ? asked
            : CampaignLevels.PerChapter;
        var few = PlayAll(1);
        if (Record.Exception(() => Judge(few)) is not null)
        {
            Judge(PlayAll(8));
        }

        List<List<FirstMeeting>> PlayAll(int lucks)
        {
            var lives = Enumerable.Range(0, lucks * Firsts * 2).AsParallel().AsOrdered()
                .Select(life => Play(life / 2, life % 2 == 1)).ToList();
            foreach (var (place, met) in lives[0].Index())
            {
                output.WriteLine($"{met.Level.strSectionName,-24} {met.Level.nStandardZhanli,5}  {string.Join(" | ", lives.Select(life => Describe(life[place])))}");
            }

            return lives;
        }

        List<FirstMeeting> Play(int luck, bool takesGifts)
        {
            using var life = new Life(luck: luck + 1, first: luck % Firsts);
            return life.Player.MeetTheCampaign(levels, takesGifts);
        }

        static void Judge(List<List<FirstMeeting>> lives)
        {
            Assert.All(lives, static life => Assert.InRange(life.Take(CampaignLevels.PerChapter).Sum(static met => met.Lost), 0, 2));

            // One in eight may be so lucky with his draws that he needs no lesson.
            Assert.All(_lessons, lesson =>
            {
                Assert.InRange(lives.Average(life => life[lesson].Heeded), 0.9, 1);
                Assert.InRange(lives.Average(life => life[lesson].Unheeded) ?? 0, 0, 0.2);
            });
            Assert.All(Powers(lives, 0).Zip(Powers(lives, 1)),
                static power => Assert.InRange(power.Second / power.First, 1, 1.4));
        }

        static IEnumerable<double> Powers(List<List<FirstMeeting>> lives, int kind) => Enumerable.Range(0, CampaignLevels.PerChapter)
            .Select(place => lives.Where((_, life) => life % 2 == kind).Average(life => life[place].Power));
    }

    /// <summary>
    /// Whoever spends all souls on the general whom he chose first learns from a defeat, and not by one defeat for each thing.
    /// One in eighteen loses a third time at the same level; where a defeat leaves out one of its lessons, nearly every second one
    /// does. The environment variable LUCKS=48 deals more of them.
    /// </summary>
    [Fact]
    public void WhoRaisesOnlyHisFavouriteIsSoonToldBetter()
    {
        var lucks = int.TryParse(Environment.GetEnvironmentVariable("LUCKS"), CultureInfo.InvariantCulture, out var asked) ? asked : 6;
        var lives = Enumerable.Range(0, lucks * Firsts).AsParallel().AsOrdered().Select(static life =>
        {
            using var own = new Life(luck: 1 + (life / Firsts), first: life % Firsts);
            return own.Player.MeetTheCampaignWithAFavourite(CampaignLevels.PerChapter);
        }).ToList();
        lives.ForEach(life => output.WriteLine($"{string.Join(' ', life)}  {life.Sum()}"));
        Assert.InRange(lives.Count(static life => life.Max() > 2), 0, lives.Count / 4);
        Assert.InRange(lives.Average(static life => life.Sum()), 0, 4);
    }

    private static string Describe(FirstMeeting met) =>
        $"{met.Power,5} {100 * met.Heeded,3:F0}/{(met.Unheeded is { } wins ? $"{100 * wins:F0}" : "-"),-3} {met.Lost}";
}
