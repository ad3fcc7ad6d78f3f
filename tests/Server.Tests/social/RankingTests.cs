using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.social;

public sealed class RankingTests
{
    private const int LetterToTheFirst = 21;

    private readonly TurnedClock _clock = new();

    [Fact]
    public void AListComesOnceAndAgainWhenItHasChanged()
    {
        using var host = TestHost.Start(options => options with { Bots = 12, Clock = _clock });
        using var demo = GameClient.Enter(host, "demo");
        SetPower(1);
        var list = Ask(demo, ERankType.ERT_Zhanli);
        Assert.True(list.changed);
        Assert.Equal(Enumerable.Range(1, list.topItems!.Count), list.topItems.Select(row => row.rank));
        Assert.Equal(list.topItems.Select(row => row.score).OrderDescending(), list.topItems.Select(row => row.score));
        Assert.Equal(demo.PlayerId, list.topItems[list.selfParam - 1].playerID);
        Assert.All(list.topItems, row => Assert.Equal(row.score, row.param2));

        // Whoever looks at one of them finds the same power.
        host.As(demo, turn => Assert.All(list.topItems,
            row => Assert.Equal(Power.Of(turn.World.Players.Find(row.playerID)!), row.score)));

        var same = Ask(demo, ERankType.ERT_Zhanli, list.updateDate);
        Assert.Equal((false, null), (same.changed, same.topItems));

        // Nobody was above the new champion, and everybody hears of it.
        SetPower(1_000_000);
        Assert.Equal(1, Ask(demo, ERankType.ERT_Zhanli, list.updateDate).selfParam);
        var news = demo.Wait(EGameEvent.GE_Broadcast);
        Assert.Equal([7005, (int)ERankType.ERT_Zhanli], news.intparam!);
        Assert.Equal(["Demo"], news.strparam!);

        void SetPower(int power) =>
            host.As(demo, turn => Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = power);
    }

    [Fact]
    public void AllListsOfANewServersRushNameNeighboursOfItsAge()
    {
        using var host = TestHost.Start(options => options with { Bots = 60, Clock = _clock });
        using var early = GameClient.Enter(host, "early");
        var strongest = Ask(early, ERankType.ERT_OpenServerPower).topItems!.Max(static row => row.param2);
        Assert.All([ERankType.ERT_OpenServerOccupation, ERankType.ERT_OpenServerStage],
            kind => Assert.All(Ask(early, kind).topItems!, row => Assert.InRange(row.param2, 1, strongest)));
    }

    [Fact]
    public void AnAccountThatNobodyHasPlayedIsNoRival()
    {
        using var host = TestHost.Start(options => options with { Bots = 12, Clock = _clock });
        using var early = GameClient.Enter(host, "early");
        Assert.DoesNotContain(Ask(early, ERankType.ERT_Zhanli).topItems!, static row => row.playername == "Demo");
        using var demo = GameClient.Enter(host, "demo");
        Assert.Contains(Ask(early, ERankType.ERT_Zhanli).topItems!, static row => row.playername == "Demo");
    }

    [Fact]
    public void WhoHasSpentTheMostInAWeekIsPaidOnMonday()
    {
        using var host = TestHost.Start(options => options with { Bots = 12, Clock = _clock });
        using var demo = GameClient.Enter(host, "demo");
        using var early = GameClient.Enter(host, "early");
        Assert.DoesNotContain(Ask(demo, ERankType.ERT_Consume).topItems!, row => row.playerID == demo.PlayerId);
        host.As(demo, turn => Assets.Pay(turn, ERewardType.RT_Money, 90_000));
        var list = Ask(demo, ERankType.ERT_Consume);
        Assert.Equal((1, 90_000), (list.selfParam, list.selfScore));
        demo.CatchUp();
        demo.Received.Clear();

        _clock.Now = DateTimeOffset.FromUnixTimeSeconds(list.nextResetDate + 1);

        // An event may have ended in the same night, and left something to him.
        demo.Wait<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO);
        host.As(demo, static turn => Assert.Single(Mails.Of(turn.Player),
            static mail => mail is { iFormIndex: LetterToTheFirst, strUltraParams: ["Spending"] }));
        Assert.DoesNotContain(Ask(demo, ERankType.ERT_Consume).topItems ?? [], row => row.playerID == demo.PlayerId);
    }

    [Theory]
    [InlineData(ERankType.ERT_SpeedLevel)]
    [InlineData(ERankType.ERT_TopArena)]
    [InlineData(ERankType.ERT_Bandit)]
    [InlineData(ERankType.ERT_KungfuDaily)]
    [InlineData((ERankType)QuizRules.FirstRanking)]
    public void AListOfASeasonSaysWhenItBeginsAnew(ERankType kind)
    {
        using var host = TestHost.Start(options => options with { Bots = 12, Clock = _clock });
        using var demo = GameClient.Enter(host, "demo");
        var list = Ask(demo, kind);
        Assert.True(list.nextResetDate > _clock.Now.ToUnixTimeSeconds());

        _clock.Now = DateTimeOffset.FromUnixTimeSeconds(list.nextResetDate - 1);
        Assert.Equal(list.nextResetDate, Ask(demo, kind).nextResetDate);
        _clock.Now = DateTimeOffset.FromUnixTimeSeconds(list.nextResetDate);
        var next = Ask(demo, kind, list.updateDate);
        Assert.True(next.changed && next.nextResetDate > list.nextResetDate);
    }

    [Theory]
    [InlineData(ERankType.ERT_Kyushu, 12, 95)]
    [InlineData(ERankType.ERT_FierceBattle, 30, 0)]
    public void OneNumberOrdersStagesAndTheirTimes(ERankType kind, int stage, int seconds)
    {
        var score = StageScore.Pack(kind, stage, seconds);
        Assert.Equal((stage, seconds), StageScore.Read(kind, score));
        Assert.True(score > StageScore.Pack(kind, stage, seconds + 1) && score < StageScore.Pack(kind, stage + 1, 9999));
    }

    private static SCTopList Ask(GameClient client, ERankType kind, int known = 0)
    {
        client.Send(ProtocolType.CS_TOPLIST_QUERY, (int)kind, known);
        return client.Wait<SCTopList>(ProtocolType.SC_TOPLIST_REP);
    }
}
