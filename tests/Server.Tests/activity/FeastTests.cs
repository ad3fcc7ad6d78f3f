using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.activity;

public sealed class FeastTests : DemoTest
{
    private const int Banquet = 111, HangingLanterns = 401, ThirdGoal = 963;

    public FeastTests()
    {
        _demo.CatchUp();
    }

    [Fact]
    public void ABanquetEarnsTwoRedPacketsOfWhichEveryWindowOpensOne()
    {
        Assert.Equal((5, 0, 0), Feast());
        Assert.Equal(2, Open());

        var souls = _demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul;
        Ask(1, 1);
        Assert.Equal((4, 2, 200), Feast());
        Assert.NotEqual(souls, _demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).cardsoul);
        Ask(1, 1);
        Assert.Equal("UI_Jiuyan_Count_Down_Ing", _demo.Refusal());
        Ask(1, 4);
        Assert.Equal(Refusal.Malformed, _demo.Refusal());

        Assert.Equal([1, 2], [Open(), Open()]);
        _clock.Now += TimeSpan.FromMinutes(7);
        Assert.Equal(3, Open());

        _host.Restart(() => _clock.Now += TimeSpan.FromMinutes(3));
        using var back = GameClient.Enter(_host, "demo");
        back.CatchUp();
        var kept = back.Last<GameEvent>(ProtocolType.SC_BANQUET);
        Assert.Equal((4, 1, 200u), (kept.intparam![1], kept.intparam[2], kept.uintparam![0]));
        back.Send(ProtocolType.CS_ACTIVITY_EVENT, Banquet, 2);
        Assert.Equal(1, back.Wait<GameEvent>(ProtocolType.SC_BANQUET).intparam![5]);

        // After another login the game still knows that this window's packet has been opened.
        _host.Restart();
        using var again = GameClient.Enter(_host, "demo");
        again.CatchUp();
        var told = again.Last<GameEvent>(ProtocolType.SC_BANQUET);
        Assert.Equal((2, 1), (told.eventtype, told.intparam![5]));

        void Ask(int what, int tier = 0) => _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Banquet, what, tier);

        (int Left, int Packets, int Value) Feast()
        {
            _demo.CatchUp();
            var told = _demo.Last<GameEvent>(ProtocolType.SC_BANQUET);
            return (told.intparam![1], told.intparam[2], (int)told.uintparam![0]);
        }

        int Open()
        {
            _demo.CatchUp();
            Ask(2);
            return _demo.Wait<GameEvent>(ProtocolType.SC_BANQUET).intparam![5];
        }
    }

    [Fact]
    public void WhoIsStrongerGetsMoreSoulsOfABanquet()
    {
        using var early = GameClient.Enter(_host, "early");
        Assert.InRange(Souls(early), 1000, 1300);
        Assert.InRange(Souls(_demo), 4000, 7000);

        int Souls(GameClient guest)
        {
            guest.CatchUp();
            int before = 0, after = 0;
            _host.As(guest, turn => before = Assets.Held(turn.Player, ERewardType.RT_CardSoul));
            guest.Send(ProtocolType.CS_ACTIVITY_EVENT, Banquet, 1, 2);
            guest.CatchUp();
            _host.As(guest, turn => after = Assets.Held(turn.Player, ERewardType.RT_CardSoul));
            return after - before;
        }
    }

    [Fact]
    public void RedPacketsThatNobodyOpenedComeByMailOnce()
    {
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Banquet, 1, 1);
        _demo.CatchUp();
        for (var day = 0; day < 2; day++)
        {
            _host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
            using var next = GameClient.Enter(_host, "demo");
            _host.As(next, static turn =>
                Assert.NotEmpty(Assert.Single(Mails.Of(turn.Player), static mail => mail.iFormIndex == 402).attachments!));
        }
    }

    [Fact]
    public void ABlessingReachesOthersAndItsWriterHearsOfIt()
    {
        var written = Bless(_demo, 1, 101, "May the  road\n be short");
        Assert.Equal((1, 0), ((int)written.int64param![3], (int)written.int64param[4]));
        Send(_demo, 1, 101, new string('x', BlessingRules.LongestText + 1));
        Assert.Equal("Chat_WordNumLimit", _demo.Refusal());
        Send(_demo, 1, 201, "Of another celebration");
        Assert.Equal(Refusal.Malformed, _demo.Refusal());

        _host.Restart();
        using var early = GameClient.Enter(_host, "early");
        _host.As(early, static turn => Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 9000);
        var offers = Bless(early, 0).items!;
        Assert.Equal(6, offers.Count);
        var place = offers.FindIndex(static offer => offer.strparam?[0] == "Demo");
        Assert.Equal((101, "May the  road be short"), (offers[place].intparam![1], offers[place].strparam![1]));
        Assert.Equal(1, Bless(early, 2, place).items![place].intparam![3]);
        Send(early, 2, place);
        Assert.Equal(Refusal.AlreadyDone, early.Refusal());
        Assert.Equal(1, Bless(early, 0).items![place].intparam![3]);
        early.Command("time 24");
        Assert.All(Bless(early, 0).items!, static offer => Assert.Equal(0, offer.intparam![3]));
        using var back = GameClient.Enter(_host, "demo");
        _host.As(back, static turn => Assert.Contains(Mails.Of(turn.Player), static mail => mail.iFormIndex == 441));
    }

    [Fact]
    public void ThreeLooksForOtherBlessingsAreFreeAndOneComesBackEveryTenMinutes()
    {
        const int Refresh = 3, FreeLooks = 4;
        var money = Held(ERewardType.RT_Money);
        Assert.Equal([2, 1, 0], Enumerable.Range(0, 3).Select(_ => Free(Refresh)));
        Assert.Equal(money, Held(ERewardType.RT_Money));
        Assert.Equal(0, Free(Refresh));
        Assert.Equal(money - 10, Held(ERewardType.RT_Money));
        _clock.Now += TimeSpan.FromMinutes(10);
        Assert.Equal(1, Free(FreeLooks));

        long Free(int what) => Bless(_demo, what).int64param![5];
    }

    [Fact]
    public void TheLanternWeekPaysItsGoalsOnceAndMailsTheRest()
    {
        _host.As(_demo, static turn => Holiday.Fought(turn, 6));
        var before = _demo.Wait<SCHolidayInfo>(ProtocolType.SC_GET_HOLIDAY_INFO);
        Assert.Equal((120, 0), (before.self_jifen, before.server_rewarded));
        Assert.InRange(before.server_contribution, 30_000, 59_999);
        _demo.Send(ProtocolType.CS_HOLIDAY_GET_SERVER_REWARD, ThirdGoal);
        Assert.Equal(Refusal.NotEarned, _demo.Refusal());

        _demo.CatchUp();
        _clock.Now += TimeSpan.FromHours(33);
        _demo.Send(ProtocolType.CS_HOLIDAY_GET_SERVER_REWARD, ThirdGoal);
        _demo.CatchUp();
        Assert.Equal(0b100, _demo.Last<SCHolidayInfo>(ProtocolType.SC_GET_HOLIDAY_INFO).server_rewarded);
        _demo.Send(ProtocolType.CS_HOLIDAY_GET_SERVER_REWARD, ThirdGoal);
        Assert.Equal(Refusal.NotEarned, _demo.Refusal());

        List<int> letters = [];
        for (var restarts = 0; restarts < 2; restarts++)
        {
            _host.Restart(() => _clock.Now += TimeSpan.FromDays(7));
            using var back = GameClient.Enter(_host, "demo");
            back.CatchUp();
            _host.As(back, turn => letters.Add(Mails.Of(turn.Player).Count(static mail => mail.iFormIndex == 411)));
            Assert.Equal(0, back.Last<SCHolidayInfo>(ProtocolType.SC_GET_HOLIDAY_INFO).self_jifen);
        }

        Assert.NotEqual(0, letters[0]);
        Assert.Equal(letters[0], letters[1]);
    }

    [Fact]
    public void AttemptsAtTheFairsAreSoldThreeTimesADay()
    {
        var left = _demo.Last<SCHolidayInfo>(ProtocolType.SC_GET_HOLIDAY_INFO).left_challenge_count;
        for (var bought = 1; bought <= 3; bought++)
        {
            _demo.Send(ProtocolType.CS_BUY_CHALLENGE_COUNT);
            Assert.Equal([left + bought, bought], _demo.Wait(EGameEvent.GE_HOLIDAY_CHALLENGE_COUNT).intparam);
        }

        _demo.Send(ProtocolType.CS_BUY_CHALLENGE_COUNT);
        _demo.Wait(EGameEvent.GE_HOLIDAY_CHALLENGE_BUY_COUNT_LIMIT);

        // The day's own go first, and what was bought is there until it is used.
        _host.As(_demo, turn => HolidayLevels.Attempts.Use(turn, left, ""));
        Do("time 24");
        Assert.Equal(left + 3, Read(HolidayLevels.Attempts.Left));
    }

    [Fact]
    public void FiveGiftBoxesADayAndNoneTwice()
    {
        for (var taken = 0; taken < 5; taken++)
        {
            var standing = _demo.Last<SCHolidayGiftBoxInfo>(ProtocolType.SC_GIFTBOX_INFO).box_ids!;
            Assert.Equal(6 - taken, standing.Count);
            _demo.Send(ProtocolType.CS_GET_GIFTBOX_REWARD, standing[0]);
            Assert.DoesNotContain(standing[0], _demo.Wait<SCHolidayGiftBoxInfo>(ProtocolType.SC_GIFTBOX_INFO).box_ids ?? []);
            _demo.Send(ProtocolType.CS_GET_GIFTBOX_REWARD, standing[0]);
            _demo.Wait(EGameEvent.GE_HOLIDAY_GIFTBOX_INVALID);
            _demo.CatchUp();
        }

        Assert.Empty(_demo.Last<SCHolidayGiftBoxInfo>(ProtocolType.SC_GIFTBOX_INFO).box_ids ?? []);
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
        using var back = GameClient.Enter(_host, "demo");
        back.CatchUp();
        Assert.Equal(6, back.Last<SCHolidayGiftBoxInfo>(ProtocolType.SC_GIFTBOX_INFO).box_ids!.Count);
    }

    private static void Send(GameClient client, int what, int argument = 0, string? text = null) => client.Send(
        ProtocolType.CS_ACTIVITY_EVENT,
        new GameEvent { intparam = [HangingLanterns, what, 1, argument], strparam = text is null ? null : [text] });

    private static GameEvents Bless(GameClient client, int what, int argument = 0, string? text = null)
    {
        Send(client, what, argument, text);
        return client.Wait<GameEvents>(ProtocolType.SC_CELEBRAT);
    }
}
