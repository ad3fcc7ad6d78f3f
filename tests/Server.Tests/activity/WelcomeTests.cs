using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.activity;

public sealed class WelcomeTests : DemoTest
{
    public WelcomeTests()
    {
        _demo.CatchUp();
    }

    [Fact]
    public void WhoIsFirstAtAGoalEarnsEverybodyItsRewardOnce()
    {
        using var early = GameClient.Enter(_host, "early");
        var goals = Ask(early);
        var reached = goals.topRewardItems!.FindAll(static goal => goal.intparam == 1);
        Assert.All(reached, static goal => Assert.NotEqual(0, goal.tplayer));
        Assert.InRange(reached.Count, 1, goals.topRewardItems.Count - 1);
        early.Send(ProtocolType.CS_TOPLIST_REWARD, 5, reached[0].csvid);
        Assert.Equal(2, early.Wait<SCTopListReward>(ProtocolType.SC_TOPLIST_REWARD).topRewardItems!.Single().intparam);
        early.Send(ProtocolType.CS_TOPLIST_REWARD, 5, reached[0].csvid);
        Assert.Equal(Refusal.AlreadyDone, early.Refusal());
        early.Send(ProtocolType.CS_TOPLIST_REWARD, 5, goals.topRewardItems[^1].csvid);
        Assert.Equal(Refusal.NotEarned, early.Refusal());

        // Whoever was first stays so, and the best are paid when it is over.
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(32));
        using var late = GameClient.Enter(_host, "early");
        Assert.Equal(reached[0].tplayer, Ask(late).topRewardItems![0].tplayer);

        // Nobody had looked at this ranking before its end.
        Assert.NotEqual(0, Ask(late, 6).topRewardItems![0].tplayer);
        late.Send(ProtocolType.CS_TOPLIST_REWARD, 5, reached[^1].csvid);
        Assert.Equal(Refusal.NotOpen, late.Refusal());
        _host.As(_demo, static turn => Assert.Contains(Mails.Of(turn.Player), static mail => mail.iFormIndex is >= 21 and <= 25));

        static SCTopListReward Ask(GameClient client, int ranking = 5)
        {
            client.Send(ProtocolType.CS_TOPLIST_SHOW_REWARD, ranking);
            return client.Wait<SCTopListReward>(ProtocolType.SC_TOPLIST_SHOW_REWARD);
        }
    }

    [Fact]
    public void AFirstWeekHasAGiftForEachDay()
    {
        var first = Claim(_demo, 2001);
        Assert.Equal((1, true, false), (first.curDay, Of(first, 2001).rewarded, Of(first, 2002).rewarded));
        _demo.Send(ProtocolType.CS_NEW_PLAYER_ACTI_REWARD, 2002);
        Assert.Equal(Refusal.NotEarned, _demo.Refusal());

        _host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
        using (var next = GameClient.Enter(_host, "demo"))
        {
            Assert.Equal((2, 2), Claim(next, 2002) is var second ? (second.curDay, Of(second, 2002).count) : default);
        }

        // What was earned and not fetched comes by mail after the week.
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(7));
        using var late = GameClient.Enter(_host, "demo");
        late.Send(ProtocolType.CS_NEW_PLAYER_ACTI_INFO);
        Assert.Equal(0, late.Wait<NewPlayerActiMsg>(ProtocolType.SC_NEW_PLAYER_ACTI_INFO).isOpen);
        _host.As(late, static turn => Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == 421));

        static PlayerReturnItem Of(NewPlayerActiMsg told, int id) => told.progressItems!.Single(item => item.csvID == id);

        static NewPlayerActiMsg Claim(GameClient client, int id)
        {
            client.Send(ProtocolType.CS_NEW_PLAYER_ACTI_REWARD, id);
            return client.Wait<NewPlayerActiMsg>(ProtocolType.SC_NEW_PLAYER_ACTI_INFO);
        }
    }

    [Fact]
    public void AGoalOfTheFirstWeekIsToldAtOnceAlsoWhereNoDeedsAreCounted()
    {
        const int EightLevels = 2112;
        const int Power = 2132;
        const int Enough = 9000;
        using var early = _host.EnterAsBeginner();
        early.Command("level 8");
        early.CatchUp();
        _host.As(early, static turn =>
        {
            Campaign.WinFirst(turn.Player, 9, static _ => CampaignLevels.AllStars);
            turn.Did(DeedKind.Won);
        });
        early.CatchUp();
        Assert.Equal(8, Told(EightLevels));

        _host.Pass(_clock, _clock.Now.AddDays(2));
        _host.As(early, static turn => Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = Enough);
        early.Send(ProtocolType.CS_ZHANLI_CHANGE);
        early.CatchUp();
        Assert.Equal(Enough, Told(Power));

        int Told(int goal) => early.Last<NewPlayerActiMsg>(ProtocolType.SC_NEW_PLAYER_ACTI_INFO).progressItems!
            .Single(item => item.csvID == goal).count;
    }

    [Fact]
    public void WhoIsHereAtMidnightIsToldOfTheNextDay()
    {
        _host.Pass(_clock, _clock.Now.AddDays(1));
        _demo.CatchUp();
        var gifts = _demo.Last<NewPlayerActiMsg>(ProtocolType.SC_NEW_PLAYER_ACTI_INFO);
        Assert.Equal((2, 2), (gifts.curDay, gifts.progressItems!.Single(static item => item.csvID == 2002).count));
        Assert.Equal(2, _demo.Last<NewPlayerActiMsg>(ProtocolType.SC_NEW_SERVER_ACTI_INFO).curDay);
    }

    /// <summary>He is second that morning. The others grow by the hour.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void APlaceOnANewServerIsPaidAsItWasWhenItWasSettled(int hour)
    {
        const int SecondPlace = 22;
        using (var first = GameClient.Enter(_host, "early"))
        {
            _host.As(first, static turn => turn.World.Clock.At(ServerClock.Days(turn.World).StartOf(2), () =>
                Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] =
                    1 + (int)turn.World.Players.Bots.Max(bot => OpenServer.PowerOf(turn.World, bot))));
        }

        _host.Restart(() => _clock.Now = new DateTimeOffset(_clock.Now.Date, _clock.Now.Offset).AddDays(2).AddHours(hour));
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, static turn => Assert.Contains(Mails.All(turn.Player), static mail => mail.iFormIndex == SecondPlace));
    }

    [Fact]
    public void RankingsOfANewServerThatWereSettledBeforeAPlayersFirstDayBringHimNothing()
    {
        using var host = TestHost.Start(options => options with { Bots = 0, Clock = _clock });
        host.Restart(() => _clock.Now += TimeSpan.FromDays(15));
        using var early = GameClient.Enter(host, "early");
        host.As(early, static turn =>
            Assert.DoesNotContain(Mails.All(turn.Player), static mail => mail.iFormIndex is >= 21 and <= 24));
    }

    [Fact]
    public void WhoLeftBeforeHeHadACharacterIsNewWhenHeComesAgain()
    {
        GameClient.Enter(_host, "stranger").Dispose();
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(40));
        using var stranger = GameClient.Enter(_host, "stranger");
        stranger.Send(ProtocolType.CS_CREATE_CHAR, new CSCreateChar { avatar = 2, name = "Ferryman" });
        stranger.CatchUp();
        Assert.Equal(0, stranger.Last<PlayerReturnMsg>(ProtocolType.SC_PLAYER_RETURN_INFO).returnType);

        // Nor has he left anything on the table.
        const int WelcomeLetter = 1;
        _host.As(stranger, static turn => Assert.Equal(WelcomeLetter, Assert.Single(Mails.Of(turn.Player)).iFormIndex));
    }

    [Fact]
    public void AReturningPlayerEarnsTheFriendWhoCalledHimLetters()
    {
        using var early = GameClient.Enter(_host, "early");
        Assert.Equal((2, 34, 0), Now() is var came ? (came.returnType, came.afkDays, came.callerPlayerID) : default);
        _demo.Send(ProtocolType.CS_PLAYER_RETURN_SET_CALLER, _demo.PlayerId);
        Assert.NotEqual(0, _demo.Wait<GameEvent>(ProtocolType.SC_PLAYER_SET_CALLER_QUERY).eventtype);
        _demo.Send(ProtocolType.CS_PLAYER_SET_CALLER_CONFIRM);
        Assert.Equal(Refusal.NoSuchPlayer, _demo.Refusal());

        _demo.Send(ProtocolType.CS_PLAYER_RETURN_SET_CALLER, early.PlayerId);
        Assert.Equal((0, "Early"), _demo.Wait<GameEvent>(ProtocolType.SC_PLAYER_SET_CALLER_QUERY) is var asked
            ? (asked.eventtype, asked.strparam![0])
            : default);
        _demo.Send(ProtocolType.CS_PLAYER_SET_CALLER_CONFIRM);
        Assert.Equal("Early", _demo.Wait<GameEvent>(ProtocolType.SC_PLAYER_RETURN_SET_CALLER).strparam![0]);
        _host.As(_demo, static turn => turn.Did(DeedKind.Recharged, 0, 250));
        Assert.Equal([434, 435, 435, 436], Letters(early));
        Assert.Equal((early.PlayerId, 250), Now() is var bound ? (bound.callerPlayerID, bound.costMoney) : default);

        _host.Restart(() => _clock.Now += TimeSpan.FromDays(3));
        using var again = GameClient.Enter(_host, "demo");
        Assert.Equal((2, 4),
            again.Last<PlayerReturnMsg>(ProtocolType.SC_PLAYER_RETURN_INFO) is var day ? (day.loginDays, day.passDays) : default);
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(12));
        using var late = GameClient.Enter(_host, "demo");
        Assert.Equal((1, 12, 0), late.Last<PlayerReturnMsg>(ProtocolType.SC_PLAYER_RETURN_INFO) is var anew
            ? (anew.returnType, anew.afkDays, anew.callerPlayerID)
            : default);

        PlayerReturnMsg Now()
        {
            _demo.CatchUp();
            return _demo.Last<PlayerReturnMsg>(ProtocolType.SC_PLAYER_RETURN_INFO);
        }

        List<int> Letters(GameClient client)
        {
            List<int> forms = [];
            _host.As(client, turn => forms = [.. Mails.Of(turn.Player).Select(static mail => mail.iFormIndex)
                .Where(static form => form is >= 431 and <= 437).Order()]);
            return forms;
        }
    }
}
