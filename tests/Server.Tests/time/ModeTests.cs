using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.time;

public sealed class ModeTests : IDisposable
{
    private const ProtocolType Stage = (ProtocolType)32000;
    private const int Price = 100;

    private readonly TurnedClock _clock = new();
    private readonly Fair _fair = new();
    private readonly Host _host;

    public ModeTests() => _host = Start(_clock);

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(100, 0, 0, 100, 160)]
    [InlineData(159, 0, 0, 100, 160)]
    [InlineData(160, 0, 1, 160, 260)]
    [InlineData(99, -1, 2, 90, 160)]
    public void ACalendarCountsFromItsOffsetInBothDirections(long time, long cycle, int phase, long start, long nextOfPhaseOne)
    {
        var calendar = new Calendar([(0, 60), (3, 0), (1, 30), (2, 10)], offset: 100);

        var period = calendar.At(time);

        Assert.Equal((cycle, nextOfPhaseOne), (period.Cycle, calendar.Next(1, time)));
        Assert.Equal((phase, start), (period.Phase, period.Start));
        Assert.Null(calendar.Next(3, time));
    }

    [Fact]
    public void WhatHappensDoesNotDependOnWhoLooksWhen()
    {
        var otherClock = new TurnedClock();
        using var other = Start(otherClock);
        for (var minute = 0; minute < 40; minute++)
        {
            _clock.Now += TimeSpan.FromMinutes(1);
            Rolls(_host);
        }

        other.Restart(() => otherClock.Now = _clock.Now);

        Assert.Equal(Rolls(_host), Rolls(other));
        Assert.Equal(Enumerable.Range(1, 30).Select(minute => 60L * (10 + minute)),
            Rolls(other).Select(roll => roll.Time % 3600));
    }

    [Fact]
    public void ACycleIsPaidOnceWhateverTheClockDoesAndLaterOnesOfADayAFifth()
    {
        (TimeSpan Away, int Paid)[] visits =
        [
            (TimeSpan.FromHours(1), Price), (TimeSpan.FromDays(365), Price / 5), (TimeSpan.FromDays(-365), Price),
            (TimeSpan.FromHours(1), Price / 5),
        ];
        foreach (var (away, paid) in visits)
        {
            using var before = GameClient.Enter(_host, "early");
            _host.As(before, turn => _fair.Act(turn));
            var money = Money(before);

            _host.Restart(() => _clock.Now += away);
            Assert.Equal(money + paid, Money(before));
            _host.Restart();
            Rolls(_host);
            Assert.Equal(money + paid, Money(before));
        }
    }

    [Fact]
    public void AJumpSendsTheTimeAndThenTheStage()
    {
        using var early = GameClient.Enter(_host, "early");
        Assert.Equal([0], early.Wait<GameEvent>(Stage).intparam!);

        early.Command("phase fair games");
        Assert.Equal(_clock.Now.AddMinutes(10).ToUnixTimeSeconds(), early.Wait(EGameEvent.GE_ServerTime).int64param![0]);
        Assert.Equal([1], early.Wait<GameEvent>(Stage).intparam!);

        early.Command("time 0 50");
        Assert.Equal([0], early.Wait<GameEvent>(Stage).intparam!);
        early.Command("phase fair nonsense");
        Assert.Equal("Refused_Command", early.Refusal());
    }

    [Fact]
    public void AStepThatFailsEndsNeitherTheModeNorWhatOthersAreOwed()
    {
        List<string> faults = [];
        var fair = new Fair { BreaksInMinute = 20 };
        using var host = TestHost.Start(options => options with
        {
            Bots = 0,
            Clock = _clock,
            Feature = routes => routes.Runs(fair),
            Fault = faults.Add,
        });
        using var early = GameClient.Enter(host, "early");
        using var demo = GameClient.Enter(host, "demo");
        host.As(early, turn => fair.Act(turn));
        host.As(demo, turn => fair.Act(turn));
        fair.Unpaid = early.PlayerId;
        var (unpaid, paid) = (Money(host, early), Money(host, demo));

        host.Restart(() => _clock.Now += TimeSpan.FromMinutes(40));
        Assert.Throws<InvalidOperationException>(() => Rolls(host, fair));
        var minutes = Rolls(host, fair).Select(static roll => roll.Time % 3600 / 60).ToList();
        Assert.Equal(Enumerable.Range(11, 30).Where(static minute => minute != 20).Select(static minute => (long)minute), minutes);

        host.Restart(() => _clock.Now += TimeSpan.FromHours(1));
        host.World.Ask(static _ => { });
        host.World.Ask(static _ => { });
        Assert.Equal((unpaid, paid + Price), (Money(host, early), Money(host, demo)));
        Assert.NotEmpty(faults);
        Assert.NotEmpty(Rolls(host, fair));
    }

    private Host Start(TurnedClock clock) =>
        TestHost.Start(options => options with { Bots = 0, Clock = clock, Feature = routes => routes.Runs(_fair) });

    private static int Money(Host host, GameClient client)
    {
        var money = 0;
        host.As(client, turn => money = Assets.Of(turn.Player).money);
        return money;
    }

    private int Money(GameClient client) => Money(_host, client);

    private List<(long Time, int Pips)> Rolls(Host host) => Rolls(host, _fair);

    private static List<(long Time, int Pips)> Rolls(Host host, Fair fair)
    {
        List<(long, int)> rolls = [];
        host.World.Ask(turn => rolls = [.. fair.Advance(turn).state.rolls]);
        return rolls;
    }

    private sealed class FairGround
    {
        public List<(long Time, int Pips)> rolls = [];
    }

    /// <summary>Every hour: ten minutes of building up, then a roll of the dice each minute.</summary>
    private sealed class Fair() : Mode<FairGround>("fair", "building", "games")
    {
        public int BreaksInMinute { get; init; }

        public int Unpaid { get; set; }

        public override Calendar CalendarOf(World world) => new([(0, 600), (1, 3000)]);

        protected override int Repeats(string timer) => 60;

        public override void SendStage(Turn turn, Period period) => turn.Send(Stage, period.Phase);

        protected override void OnPhase(Turn turn, Cycle<FairGround> cycle, Period period)
        {
            if (period.Phase == 1)
            {
                cycle.Later(turn, 60, "roll");
            }
        }

        protected override void OnTimer(Turn turn, Cycle<FairGround> cycle, Due due)
        {
            cycle.state.rolls.Add((turn.Now, cycle.Chance().Next(6)));
            if (turn.Now / 60 % 60 == BreaksInMinute)
            {
                throw new InvalidOperationException("The dice are gone.");
            }

            cycle.Later(turn, 60, "roll");
        }

        protected override void Finish(Turn turn, Cycle<FairGround> cycle)
        {
            Assert.Equal(BreaksInMinute > 0 ? 48 : 49, cycle.state.rolls.Count);
            foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
            {
                Pay(turn, cycle, player.Id, () =>
                {
                    Rewards.Give(turn.For(player),
                        [new Reward(ERewardType.RT_Money, 0, (int)(Price * TakeShare(turn, player, cycle)))]);
                    if (player.Id == Unpaid)
                    {
                        throw new InvalidOperationException("His purse is gone.");
                    }
                });
            }
        }
    }
}
