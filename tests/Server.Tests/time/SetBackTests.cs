using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Server.Tests.months;
using Shared;
using velmorprotocol;
using Xunit;
using Path = System.IO.Path;

namespace Server.Tests.time;

/// <summary>The machine's clock was ahead for a while, and is right again.</summary>
public sealed partial class SetBackTests : IDisposable
{
    private const int DaysAhead = 4217;

    private static readonly DateTimeOffset _start = new(2026, 1, 6, 12, 0, 0, TimeSpan.FromHours(8));

    private readonly string _folder = Directory.CreateTempSubdirectory("clock").FullName;
    private readonly TurnedClock _clock = new() { Now = _start };

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>Whatever the features keep: after a day of play in that future, no time or day of it may be left.</summary>
    [Fact]
    public void NothingThatIsSavedWaitsForTheFuture()
    {
        using (var host = Start())
        {
            // So that the number of a day is not that of the days for which somebody was away.
            host.Restart(() => _clock.Now += TimeSpan.FromDays(10));
            using var before = GameClient.Enter(host, "demo");
            before.CatchUp();
            host.Restart(() => _clock.Now += TimeSpan.FromDays(DaysAhead));
            using (var player = new SteadyPlayer(host, _clock))
            {
                player.Play(20, isEvening: false);
                player.Play(20, isEvening: true);
            }

            foreach (var user in new[] { "demo", "rival" })
            {
                using var client = GameClient.Enter(host, user);
                client.CatchUp();
            }

            host.Restart(() => _clock.Now = _start.AddDays(11));
            foreach (var user in new[] { "demo", "rival", "steady" })
            {
                using var back = GameClient.Enter(host, user);
                back.CatchUp();
            }
        }

        using var folder = new DataFolder(_folder);
        using var database = new Database(folder);
        var future = _start.AddDays(DaysAhead).ToUnixTimeSeconds();
        var left = string.Join('\n', (
            from document in database.Documents().Where(static name => !name.StartsWith("mode:", StringComparison.Ordinal))
            from row in database.Parts(document).Where(static row => !row.Part.StartsWith("OfADay", StringComparison.Ordinal) && row.Part != "Gifts")
            from Match number in Numbers().Matches(Encoding.UTF8.GetString(row.Content!))
            let value = long.Parse(number.Value, CultureInfo.InvariantCulture)
            where (value > future - ServerClock.SecondsADay && value < future + (100 * ServerClock.SecondsADay))
                || value is >= DaysAhead + 9 and <= DaysAhead + 12
            select $"{document} {row.Part} {value}").Distinct());
        Assert.True(left.Length == 0, left);
    }

    /// <summary>Its first day was tomorrow. Neither a stop nor a running world makes a difference.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AWorldThatWasMadeAheadGoesOnFromToday(bool stops)
    {
        _clock.Now = _start.AddDays(40);
        using var host = Start();
        using (var ahead = GameClient.Enter(host, "early"))
        {
            host.As(ahead, static turn => Assets.Of(turn.Player).nMilitaryOrder = 0);
            Daily(ahead);
        }

        if (stops)
        {
            host.Restart(() => _clock.Now = _start);
        }

        _clock.Now = _start;
        using var early = GameClient.Enter(host, "early");
        early.CatchUp();
        host.World.Ask(static turn => Assert.Equal(0, ServerClock.Day(turn.World)));
        _clock.Now += TimeSpan.FromMinutes(17);
        early.Wait(EGameEvent.GE_JUNLING_LAST_REWARD_TIME);
        Assert.Equal(2, early.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder);
        Assert.Equal(1, Daily(early));
        _clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(0, Daily(early));

        // What he had done today by then.
        int Daily(GameClient client)
        {
            var before = 0;
            host.As(client, turn =>
            {
                before = Server.Daily.Count(turn, "something");
                Server.Daily.Add(turn, "something");
            });
            return before;
        }
    }

    // An activity's run is told from others by its start, and nobody waits for it.
    [GeneratedRegex("""(?<![.\d"]|"start":)\d{4,10}(?![.\d"])""")]
    private static partial Regex Numbers();

    private Host Start() => TestHost.Start(options => options with { DataFolder = _folder, Clock = _clock });
}
