using Server.Tests.months;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.draws;

public sealed class DrawTests : IDisposable
{
    private const int Rolls = 4000;

    private readonly string _folder = Directory.CreateTempSubdirectory("draws").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void FiveCardsComeTogetherAndAreToldOnceWhenTheyWereLeft()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using (var demo = GameClient.Enter(host, "demo"))
        {
            var tallies = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nSilverCoin;
            demo.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 2, times = 5 });

            var drawn = demo.Wait<SCLotteryCard>(ProtocolType.SC_LOTTERY_CARD).lieCard!;

            Assert.Equal(6, drawn.Count);
            Assert.Equal(0, drawn[0].guid);
            Assert.Equal(tallies - 5, demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nSilverCoin);
        }

        using (var again = GameClient.Enter(host, "demo"))
        {
            Assert.Equal(5, again.Wait(EGameEvent.GE_LOTTERY_PROMPT).intparam!.Count);
            again.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 1, times = 1 });
            var drawn = again.Wait<SCLotteryCard>(ProtocolType.SC_LOTTERY_CARD);
            Assert.Equal((4, drawn.realcardguid), (drawn.lieCard!.Count, drawn.lieCard[0].guid));
            again.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 1, times = 100 });
            Assert.Equal([(uint)ProtocolType.CS_LOTTERY_CARD], again.Wait(EGameEvent.GE_PopMessageBox).uintparam!);
        }

        using var third = GameClient.Enter(host, "demo");
        third.CatchUp();
        Assert.DoesNotContain(third.Received.Where(static message => message.Id == ProtocolType.SC_GAME_EVENT),
            message => third.Read<GameEvent>(message.Body).eventtype == (int)EGameEvent.GE_LOTTERY_PROMPT);
    }

    [Fact]
    public void WhoLeavesBeforeHisCardsIsToldAtTheNextLoginWhoHasCome()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using (var demo = GameClient.Enter(host, "demo"))
        {
            host.As(demo, static turn => Draws.Owe(turn, CSVLevel.Instance().GetItem(0)!.nCardLotteryType));
        }

        using var again = GameClient.Enter(host, "demo");
        var told = again.Wait<SCNormalRewardInfo>(ProtocolType.SC_NORMAL_REWARD_INFO).goods!.Single();
        Assert.Equal((int)ERewardType.RT_Card, told.goodType);
        Assert.Contains(again.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!, card => card.cardID == told.param![0]);
    }

    [Fact]
    public void WhoLeavesHisCardsIsToldInTheTownWhoHasCome()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        host.As(demo, static turn => Draws.Owe(turn, CSVLevel.Instance().GetItem(0)!.nCardLotteryType));
        demo.Send(ProtocolType.CS_MOVE, new CSMove { mapid = Streets.Capital });
        Assert.Equal((int)ERewardType.RT_Card, demo.Wait<SCNormalRewardInfo>(ProtocolType.SC_NORMAL_REWARD_INFO).goods!.Single().goodType);
    }

    [Fact]
    public void WhoHasNoRoomForTheCardOfHisLastBattleFindsItInALetter()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using (var demo = GameClient.Enter(host, "demo"))
        {
            host.As(demo, static turn =>
            {
                Draws.Owe(turn, CSVLevel.Instance().GetItem(0)!.nCardLotteryType);
                while (Cards.Room(turn.Player, 0) > 0)
                {
                    Cards.Put(turn.Player, 109);
                }
            });
        }

        using var again = GameClient.Enter(host, "demo");
        again.CatchUp();
        Assert.Contains(again.Last<MailDataList>(ProtocolType.SC_MAIL_BASE_INFO).mail!,
            static mail => mail.attachments?.SingleOrDefault() is { iType: (int)ERewardType.RT_Card, iCount: 1 });
    }

    [Fact]
    public void NobodyComesTwiceWhileHeKnowsFewerThanTwoForEachTroop()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = GameClient.Enter(host, "early");
        host.As(early, turn =>
        {
            var pool = CSVLotteryRateNew.Instance().GetItem(1)!;
            Cards.Of(turn.Player).cards!.RemoveRange(1, Cards.Of(turn.Player).cards!.Count - 1);
            while (Cards.Of(turn.Player).cards!.Count < 2 * Troops.Count)
            {
                Cards.Put(turn.Player, Draws.PickFor(turn, pool).nCardID, 1, 0);
            }

            Assert.Equal(2 * Troops.Count, Cards.Of(turn.Player).cards!
                .Select(card => CSVCard.Instance().GetItem(card.cardID)!.arrTroopID[0]).Distinct().Count());
        });
        host.As(early, static turn =>
        {
            for (var draw = 0; draw < 50; draw++)
            {
                Draws.Deal(turn, 1, 1, static dealt =>
                    Assert.Equal(4, dealt.lieCard!.Select(card => card.cardID).Distinct().Count()));
            }
        });
    }

    // Each draw takes five tallies and brings five generals, and the kill falls among a dozen that are under way.
    [Fact]
    public void AKillInTheMiddleOfDrawsLosesAndDoublesNone()
    {
        var (total, answered) = (0, new List<int>());
        for (var start = 0; start < 4; start++)
        {
            using var server = new ServerProcess(_folder);
            using var player = GameClient.Enter(server.Port, "demo");
            var owned = player.Last<SCDataCards>(ProtocolType.SC_MYCARDS).cards!;
            var held = owned.Count + player.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nSilverCoin;
            total = start == 0 ? held : total;
            Assert.Equal(total, held);
            Assert.Empty(answered.Except(owned.Select(card => card.guid)));
            if (start > 0)
            {
                Assert.Equal(owned.TakeLast(5).Select(card => card.cardID), player.Wait(EGameEvent.GE_LOTTERY_PROMPT).intparam!);
            }

            for (var request = 0; request < 12; request++)
            {
                player.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 2, times = 5 });
            }

            player.Wait(ProtocolType.SC_LOTTERY_CARD);
            server.Kill();
            player.ReadToEnd();
            answered.AddRange(player.Received.Where(message => message.Id == ProtocolType.SC_LOTTERY_CARD)
                .SelectMany(message => player.Read<SCLotteryCard>(message.Body).lieCard!.Skip(1)).Select(card => card.guid));
        }
    }

    [Theory]
    [InlineData(4001)]
    [InlineData(4002)]
    [InlineData(4004)]
    [InlineData(63000)]
    public void ThingsComeAsOftenAsTheirBagSays(int bag)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        host.As(demo, _ =>
        {
            var (lines, random) =
                (CSVMagicWeaponBag.Instance().m_kItems.Values.Where(line => line.nEntry == bag).ToList(), new Random(7));
            var drawn = Enumerable.Range(0, Rolls).CountBy(_ => Draws.FromBag(random, bag).Item).ToDictionary();
            Assert.NotEmpty(lines);
            Assert.All(lines,
                line => AssertShare(drawn.GetValueOrDefault(line.nItemID), line.fChance / lines.Sum(other => other.fChance)));
            Assert.Equal(100, DrawPools.ByQuality(bag).Sum(static odds => odds.Percent), 0.01);
        });
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(1601)]
    public void GeneralsComeAsOftenAsTheBoardsSay(int poolId)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        host.As(demo, _ =>
        {
            var (pool, random) = (CSVLotteryRateNew.Instance().GetItem(poolId)!, new Random(7));
            var drawn = Enumerable.Range(0, Rolls)
                .CountBy(_ => CSVCard.Instance().GetItem(Draws.Pick(random, pool).nCardID)!.nQuality).ToDictionary();
            Assert.All(DrawPools.ByQuality(pool), odds => AssertShare(drawn.GetValueOrDefault(odds.Quality), odds.Percent / 100));
            Assert.Equal(100, DrawPools.ByQuality(pool).Sum(odds => odds.Percent), 0.01);
        });
    }

    [Theory]
    [InlineData(ProtocolType.CS_MWEAPON_LOTTERY, new[] { 3, 0 })]
    [InlineData(ProtocolType.CS_CARD_REBEL_FATE_LOTTERY_RESOURCE, new[] { -10, 0 })]
    [InlineData(ProtocolType.CS_CARD_REBEL_FATE_INDICATED_LOTTERY, new[] { 1 })]
    [InlineData(ProtocolType.CS_OPEN_TREASURE_BOX, new[] { 3, 1, 99 })]
    [InlineData(ProtocolType.CS_OPEN_TREASURE_BOX, new[] { 1, 900, 0 })]
    [InlineData(ProtocolType.CS_ACTIVITY_EVENT, new[] { 108, 1, 1000 })]
    [InlineData(ProtocolType.CS_ACTIVITY_EVENT, new[] { 125, 10 })]
    [InlineData(ProtocolType.CS_LUCKBAG_COST, new[] { 49 })]
    public void WhatNoPageOffersIsRefused(ProtocolType request, int[] numbers)
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        demo.Send(request, numbers);
        Assert.NotEmpty(demo.Refusal());
    }

    [Fact]
    public void TenDrawsAtTheBorderEarnTheWishPointsOfTen()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        Assert.Equal(10 * Earn(1), Earn(10));

        int Earn(int draws)
        {
            var before = Points();
            demo.Send(ProtocolType.CS_CARD_REBEL_FATE_LOTTERY_RESOURCE, draws);
            demo.CatchUp();
            return Points() - before;
        }

        int Points()
        {
            var points = 0;
            host.As(demo, turn => points = Assets.Held(turn.Player, ERewardType.RG_NORMAL, DrawGoods.WishPoints));
            return points;
        }
    }

    /// <summary><see cref="PrizeWatch"/> compares it with what the answer names.</summary>
    [Theory]
    [InlineData(ProtocolType.CS_LUCKBAG_COST, 1)]
    [InlineData(ProtocolType.CS_LOTTERY_RUNE, 2, 1)]
    [InlineData(ProtocolType.CS_ACTIVITY_EVENT, 108, 1, 1)]
    [InlineData(ProtocolType.CS_CARD_REBEL_FATE_INDICATED_LOTTERY)]
    public void ADrawBringsSomething(ProtocolType request, params int[] numbers)
    {
        const int Wish = 605;
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        demo.Command($"give {(int)ERewardType.RG_NORMAL} {DrawGoods.WishPoints} 1000");
        demo.Send(ProtocolType.CS_CARD_REBEL_FATE_INDICATED_SET, Wish);
        var before = Store();
        demo.Send(request, numbers);
        demo.CatchUp();
        Assert.Contains(Store(), thing => thing.Value > before.GetValueOrDefault(thing.Key));

        Dictionary<(int Kind, int Parameter), long> Store()
        {
            Dictionary<(int Kind, int Parameter), long> held = [];
            host.As(demo, turn => held = Holdings.Of(turn.Player));
            return held;
        }
    }

    [Fact]
    public void NineDrawsFillASheetPayBothDiagonalsAndBringAnother()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        var replies = Enumerable.Range(0, 9).Select(_ =>
        {
            demo.Send(ProtocolType.CS_REQ_SHEET_LOTTERY, new CSReqSheetLottery { activity_id = 122 });
            return demo.Wait<SCSheetLottery>(ProtocolType.SC_SHEET_LOTTERY);
        }).ToList();

        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 0], replies.Select(reply => reply.rewarded_cell_idxs?.Distinct().Count() ?? 0));
        Assert.Equal(2, replies.Sum(reply => reply.rewarded_bingo_idxs?.Count ?? 0));
        Assert.NotEqual(replies[0].sheet_id, replies[^1].sheet_id);
    }

    [Fact]
    public void TheTwentiethTreasureIsRareAlsoAfterANewLogin()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        Assert.Equal(50, DrawTen().iLuckyPoint);
        var second = DrawTen();
        Assert.Equal(0, second.iLuckyPoint);
        Assert.True(second.iItemPos![^1] is 0 or 7);

        SCTreasureLottery DrawTen()
        {
            using var demo = GameClient.Enter(host, "demo");
            demo.Send(ProtocolType.CS_TREASURE_LOTTERY_REQ, new GameEvent { eventtype = 1, intparam = [10] });
            demo.CatchUp();
            return demo.Last<SCTreasureLottery>(ProtocolType.SC_TREASURE_LOTTERY_RSP);
        }
    }

    [Fact]
    public void AFullStoreOfGeneralsCostsNothing()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        host.As(demo, turn =>
        {
            while (Cards.Of(turn.Player).cards!.Count < 496)
            {
                Cards.Put(turn.Player, 116);
            }
        });

        demo.Send(ProtocolType.CS_LOTTERY_CARD, new CSLotteryCard { lotteryType = 2, times = 5 });

        Assert.Equal(Refusal.NoRoom, demo.Refusal());
        host.As(demo, turn =>
            Assert.Equal((500, 496), (Assets.Held(turn.Player, ERewardType.RT_SilverCoin), Cards.Of(turn.Player).cards!.Count)));
    }

    [Fact]
    public void OfManyWeaponChestsAsManyAreOpenedAsTheBagTakes()
    {
        const int Chest = 3, Chests = 499, Places = 7, Silver = 103;
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        host.As(demo, static turn =>
        {
            Assets.Add(turn.Player, ERewardType.RG_COMMON_BOX,
                Chests - Assets.Held(turn.Player, ERewardType.RG_COMMON_BOX, Chest), Chest);
            while (Bags.RoomForWeapons(turn.Player) > Places)
            {
                Weapons.Put(turn.Player, Silver, turn.Random);
            }
        });

        demo.Send(ProtocolType.CS_OPEN_TREASURE_BOX, Chest, Chests, 0);
        Assert.Equal("Boxes_Left", demo.Refusal());
        host.As(demo, static turn => Assert.Equal((0, Chests - Places),
            (Bags.RoomForWeapons(turn.Player), Assets.Held(turn.Player, ERewardType.RG_COMMON_BOX, Chest))));

        demo.Send(ProtocolType.CS_OPEN_TREASURE_BOX, Chest, Chests - Places, 0);
        Assert.Equal(Refusal.NoRoom, demo.Refusal());
        host.As(demo, static turn =>
            Assert.Equal(Chests - Places, Assets.Held(turn.Player, ERewardType.RG_COMMON_BOX, Chest)));
    }

    private static void AssertShare(int drawn, float share)
    {
        var expected = Rolls * share;
        Assert.InRange(drawn, expected - (4 * Math.Sqrt(expected)), expected + (4 * Math.Sqrt(expected)));
    }
}
