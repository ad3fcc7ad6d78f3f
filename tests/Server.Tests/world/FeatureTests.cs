using System.Text.RegularExpressions;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.world;

public sealed partial class FeatureTests
{
    private const ProtocolType Bell = (ProtocolType)32000;

    private enum Rope
    {
        Rung = 1,
        Pulled = 2,
    }

    [Fact]
    public void EachOperationOfAnIdHasItsOwnAnswerAndState()
    {
        using var host = Start(routes =>
        {
            routes.On<GameEvent>(Bell, Rope.Rung, (turn, _) => turn.Send(Bell, 10));
            routes.On<GameEvent>(Bell, Rope.Pulled, (turn, _) => Assets.Pay(turn, ERewardType.RT_Jade, 1), turn => turn.Send(Bell, 20));
        });
        using var early = GameClient.Enter(host, "early");

        early.Send(Bell, new GameEvent { eventtype = 1 });
        Assert.Equal([10], early.Wait<GameEvent>(Bell).intparam!);
        early.Send(Bell, new GameEvent { eventtype = 2 });
        Assert.Equal(Refusal.TooDear, early.Refusal());
        Assert.Equal([20], early.Wait<GameEvent>(Bell).intparam!);
        early.Send(Bell, new GameEvent { eventtype = 3 });
        Assert.Equal(Refusal.NotOpen, early.Refusal());
    }

    [Fact]
    public void TwoAnswersToOneRequestStopTheStart() =>
        Assert.Throws<InvalidOperationException>(() => Start(routes => routes.On(ProtocolType.CS_MOVE, _ => { })));

    [Fact]
    public void DeedsAreHeardInTheirTurn()
    {
        var heard = new List<Deed>();
        using var host = Start(routes => routes.OnDeed((_, deed) => heard.Add(deed)));
        using var demo = GameClient.Enter(host, "demo");

        host.As(demo, turn =>
        {
            Assets.Pay(turn, ERewardType.RT_Money, 30);
            Rewards.Give(turn, [new Reward(ERewardType.RT_Jade, 0, 7)]);
        });

        Deed[] done = [new(DeedKind.Came, 0, 1), new(DeedKind.Paid, (int)ERewardType.RT_Money, 30), new(DeedKind.Got,
            (int)ERewardType.RT_Jade, 7)];
        Assert.Equal(done, heard.TakeLast(3));
    }

    /// <summary>Otherwise the pace at which messages come would decide what is done first.</summary>
    [Fact]
    public void WhatIsDueIsDoneBetweenMessagesThatWait()
    {
        var done = new List<string>();
        using var host = Start(routes => routes.On(Bell, turn =>
        {
            done.Add("message");
            turn.World.Next(_ => done.Add("due"));
        }));
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");

        host.World.Ask(_ =>
        {
            demo.Send(Bell);
            early.Send(Bell);
            Thread.Sleep(100);
        });
        demo.CatchUp();
        early.CatchUp();

        Assert.Equal(["message", "due", "message", "due"], done);
    }

    [Fact]
    public void ADayBeginsOnceWhateverTheClockDoes()
    {
        var (clock, begun) = (new TurnedClock(), 0);
        using var host = Start(routes => routes.EachDay(_ => begun++), clock);

        foreach (var (hours, days, rung) in new[] { (0, 1, 0), (1, 1, 1), (24 * 5, 2, 0), (-24, 2, 1), (24, 3, 0), (1, 3, 1) })
        {
            host.Restart(() => clock.Now += TimeSpan.FromHours(hours));
            using var early = GameClient.Enter(host, "early");
            host.As(early, turn =>
            {
                Assert.Equal((days, rung), (begun, Daily.Count(turn, "bell")));
                Assert.Throws<Refusal>(() => Daily.Use(turn, "bell", limit: rung));
                Daily.Use(turn, "bell", limit: rung + 1);
            });
        }
    }

    [Fact]
    public void EveryReasonForARefusalHasAText()
    {
        var keys = Directory.GetFiles(System.IO.Path.Combine(PlayFolder.Checkout, "content", "texts"), "*.tsv")
            .SelectMany(File.ReadLines).Select(line => line.Split('\t')[0]);
        var reasons = Directory.GetFiles(System.IO.Path.Combine(PlayFolder.Checkout, "src", "Server"), "*.cs",
            SearchOption.AllDirectories)
            .SelectMany(file => Reason().Matches(File.ReadAllText(file))).Select(match => match.Groups[1].Value).ToList();

        Assert.Contains(Refusal.NotOwned, reasons);
        Assert.Empty(reasons.Except(keys));
    }

    [GeneratedRegex("""(?:new Refusal\(\s*|Refusal\.Unless\([^;]*,\s+|(?="Refused_))"(\w+)"[,;)]""")]
    private static partial Regex Reason();

    private static Host Start(Action<Routes> feature, TurnedClock? clock = null) =>
        TestHost.Start(options => options with { Bots = 0, Feature = feature, Clock = clock ?? new TurnedClock() });
}
