using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.time;

public sealed class TimerTests : IDisposable
{
    private readonly TurnedClock _clock = new();
    private readonly List<(long Second, int Number)> _rung = [];
    private readonly long _start;
    private readonly Host _host;

    public TimerTests()
    {
        _start = _clock.Now.ToUnixTimeSeconds();
        _host = TestHost.Start(options => options with
        {
            Bots = 1,
            Clock = _clock,
            Feature = routes => routes.OnTimer("bell", (turn, numbers) =>
            {
                _rung.Add((turn.Now - _start, numbers[0]));
                if (numbers is [_, var again])
                {
                    turn.Later(again, "bell", numbers);
                }
            }),
        });
    }

    public void Dispose() => _host.Dispose();

    [Fact]
    public void TimersOutliveAStopButNotARefusalAndRunInOrderAtTheirOwnTime()
    {
        _host.World.Ask(turn =>
            Array.ForEach([(7200, 1), (60, 2), (60, 3)], timer => turn.Later(timer.Item1, "bell", timer.Item2)));
        Assert.Throws<Refusal>(() => _host.World.Ask(turn =>
        {
            turn.Later(30, "bell", 4);
            turn.World.Next(_ => _rung.Add(default));
            throw new Refusal(Refusal.TooDear);
        }));

        _host.Restart(() => _clock.Now += TimeSpan.FromDays(3));
        _host.Restart();

        Assert.Equal([(60, 2), (60, 3), (7200, 1)], _rung);
    }

    [Fact]
    public void OneThatSetsItselfAgainMakesUpForAnHourOfAYear()
    {
        _host.World.Ask(turn => turn.Later(600, "bell", 1, 600));

        _host.Restart(() => _clock.Now += TimeSpan.FromDays(365));
        _host.World.Ask(static _ => { });

        Assert.Equal(1 + 7, _rung.Count);
    }

    [Fact]
    public void ABotAnswersAFriendRequestAlsoAfterAStop()
    {
        using var before = GameClient.Enter(_host, "early");
        var bot = _host.World.Players.Bots.Single().Id;
        before.Send(ProtocolType.CS_FRIEND_REQ_PLAYERID, bot);
        before.CatchUp();

        _host.Restart(() => _clock.Now += TimeSpan.FromMinutes(1));

        using var early = GameClient.Enter(_host, "early");
        Assert.Equal(bot, early.Last<FriendAesst>(ProtocolType.SC_FRIEND_ASSET).kFriendAesst!.Single().iPlayerID);
    }

    [Fact]
    public void AWorldFollowsTheSummerTimeOfItsMachineByTheHalfHour()
    {
        var winter = new DateTimeOffset(2030, 7, 1, 12, 0, 0, TimeSpan.FromHours(9.5));
        var summer = new DateTimeOffset(2030, 12, 1, 12, 0, 0, TimeSpan.FromHours(10.5));
        var clock = new TurnedClock { Now = winter };
        using var host = TestHost.Start(options => options with
        {
            Bots = 0,
            Clock = clock,
            ZoneHours = winter.Offset.TotalHours,
            Machine = TimeZoneInfo.FindSystemTimeZoneById("Australia/Adelaide"),
        });
        foreach (var noon in new[] { winter, summer, winter.AddYears(1) })
        {
            host.Restart(() => clock.Now = noon);
            host.World.Ask(turn => Assert.Equal(
                (noon.Offset.TotalHours, (noon.Date - winter.Date).Days, noon.AddHours(-12).ToUnixTimeSeconds(),
                    noon.AddMinutes(EventMinutes.WorldBoss).ToUnixTimeSeconds()),
                (host.ZoneHours, ServerClock.Day(turn.World), ServerClock.Midnight(turn.World),
                    WorldBoss.Mode.CalendarOf(turn.World).Next(0, turn.Now))));
        }
    }

    [Fact]
    public void AWorldKeepsTheZoneInWhichItWasMade()
    {
        var folder = Directory.CreateTempSubdirectory("zone").FullName;
        foreach (var machine in new[] { -5, 2 })
        {
            using var host = TestHost.Start(options =>
                options with { Bots = 0, Clock = _clock, DataFolder = folder, ZoneHours = machine });
            host.World.Ask(turn => Assert.Equal(
                (-5.0, Midnight(2029, 12, 31), Midnight(2029, 12, 31)),
                (host.ZoneHours, ServerClock.Midnight(turn.World),
                    ServerClock.Weeks(turn.World).At(turn.Now + ServerClock.SecondsADay).Start)));
        }

        Directory.Delete(folder, recursive: true);

        static long Midnight(int year, int month, int day) =>
            new DateTimeOffset(year, month, day, 0, 0, 0, TimeSpan.FromHours(-5)).ToUnixTimeSeconds();
    }
}
