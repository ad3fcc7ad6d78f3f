using Server.Tests.fights;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.activity;

/// <summary>The activities that are played for a reward: each from its start to the last one.</summary>
public sealed class GameActivityTests : DemoTest
{
    private const int Jigsaw = 301, NextJigsaw = 311, Materials = 302, Secret = 303, Gold = 304, Yellow = 305, Rain = 306;
    private const int JigsawCard = 402;

    public GameActivityTests()
        : base(bots: 40)
    {
        _demo.Command("give 3 0 1000");
        _demo.CatchUp();
    }

    [Fact]
    public void TheLastTileBringsTheGeneralOnce()
    {
        var before = Generals(JigsawCard);
        for (var tile = 1; tile <= 35; tile++)
        {
            _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Jigsaw);
            Assert.Equal((uint)tile, _demo.Wait<JigsawInfo>(ProtocolType.SC_JIGSAW_INFO).items![0].iCurCell);
        }

        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Jigsaw);
        Assert.Equal(Refusal.AlreadyDone, _demo.Refusal());
        Assert.Equal((before + 1, 465), (Generals(JigsawCard), Held(ERewardType.RG_ACTIVITY_LIMIT, 27)));

        // The next day another picture is offered in its place.
        _demo.Command("time 24");
        _demo.Wait(ProtocolType.SC_ACTIVITY_INFO);
        _demo.CatchUp();
        Assert.Equal([NextJigsaw], _demo.Last<ActivityInfo>(ProtocolType.SC_ACTIVITY_INFO).kActivityInfo!
            .Where(static entry => entry.iType == (int)EActivityType.EAT_Jigsaw).Select(static entry => entry.iID));
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Jigsaw);
        Assert.Equal(Refusal.NotOpen, _demo.Refusal());
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, NextJigsaw);
        _demo.CatchUp();
        var next = _demo.Last<JigsawInfo>(ProtocolType.SC_JIGSAW_INFO).items![0];
        Assert.Equal((2u, 36u), (next.iJigsawId, next.iCurCell));
    }

    [Fact]
    public void FiveBattlesForMaterialsADay()
    {
        _demo.Send(ProtocolType.CS_Equipment_Jion_Activity, 0, Materials);
        Assert.True(_demo.Fight(_host).bWin);
        Assert.Equal([44, 40], _demo.Wait(EGameEvent.GE_EQUIPMENT_ACTIVITY_RESULT).intparam!.Take(2));
        for (var sweep = 0; sweep < 4; sweep++)
        {
            _demo.Send(ProtocolType.SC_Equipment_Repeat, 1, Materials);
            Assert.Equal([48, 16], _demo.Wait(EGameEvent.GE_EQUIPMENT_ACTIVITY_REPEATRESULT).intparam!.Take(2));
        }

        _demo.Send(ProtocolType.SC_Equipment_Repeat, 0, Materials);
        Assert.Equal("UI_WarEquipment_No_Chance", _demo.Refusal());
        _demo.Command("time 24");
        _demo.Send(ProtocolType.SC_Equipment_Repeat, 0, Materials);
        _demo.Wait(EGameEvent.GE_EQUIPMENT_ACTIVITY_REPEATRESULT);
    }

    // What the game counts up must be what was paid.
    [Fact]
    public void ASecretBattlePaysWhatItsScreenShows()
    {
        var level = Say(Secret, 1)[2];
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Secret, 2);
        Assert.Equal(Refusal.NotEarned, _demo.Refusal());

        // A player who turns back before the battle gets his orders back.
        var (souls, orders) = (Held(ERewardType.RT_CardSoul), Held(ERewardType.RT_Junling));
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Secret, 6);
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Secret, 6);
        _demo.CatchUp();
        Assert.Equal(orders - TestTables.With(() => CSVLevel.Instance().GetItem(level)!.nNeedMilitaryOrder),
            Held(ERewardType.RT_Junling));
        Assert.Equal([level], Say(Secret, 1)[2..]);
        Assert.Equal(orders, Held(ERewardType.RT_Junling));
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Secret, 6);
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Secret, 2);
        Assert.True(_demo.Fight(_host).bWin);
        Assert.True(Held(ERewardType.RT_Junling) < orders);
        Assert.Equal(level, _demo.Last<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO).iparam![0]);
        var told = Event(Secret, 2);
        var (luck, rank, arena) = (told[2], told[3], told[4]);
        Assert.InRange(arena, 1001, 2000);
        souls += luck * Base(level, rank, arena, 1);
        Assert.Equal(souls, Held(ERewardType.RT_CardSoul));

        level = Say(Secret, 1)[2];
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Secret, 7);
        var swept = _demo.Wait<RichCardRepeate5Data>(ProtocolType.SC_RICH_CARD_REPEAT5);
        Assert.Equal((5, souls + Base(level, rank, arena, swept.Luck!.Sum())),
            (swept.Luck!.Count, Held(ERewardType.RT_CardSoul)));
    }

    [Fact]
    public void AGeneralIsWonVictoryByVictory()
    {
        const int Other = 0, Card = 1;
        Say(Gold, 0);
        var general = TestTables.With(() => CSVActivityGoldCardNew.Instance().GetItem(1)!.nCardID2);
        var (before, others) = (Generals(general), Win(Other, 0));
        Assert.InRange(others, 1, 99);
        Persuade(Card);
        Assert.Equal(before + 1, Generals(general));
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Gold, 1, Other, 0);
        Assert.Equal(Refusal.AlreadyDone, _demo.Refusal());

        // Others come with the next week. When the first four stand there again, they remember what was fought for them.
        foreach (var set in new[] { 2, 3, 1 })
        {
            _demo.Command("time 168");
            Say(Gold, 0);
            Assert.Equal(set, Event(Gold, 6, isOld: true)[2]);
            if (set != 1)
            {
                Persuade(Card);
            }
        }

        Assert.InRange(Win(Other, others), others + 1, 99);
        Win(Card, 0);

        // A player who turns back before a strong enemy and chooses a weaker one pays for one fight.
        var orders = Held(ERewardType.RT_Junling);
        Say(Gold, 1, Other, 2, answer: 2);
        Say(Gold, 1, Other, 0, answer: 2);
        Assert.Equal(orders - GoldCardSets.OrdersOfAFight, Held(ERewardType.RT_Junling));

        // If he begins none, he has them back when he comes again.
        Say(Gold, 0);
        Assert.Equal(orders, Held(ERewardType.RT_Junling));

        void Persuade(int card)
        {
            for (var percent = 0; percent < 100;)
            {
                percent = Win(card, percent);
            }
        }

        int Win(int card, int percent)
        {
            const int Hard = 2;
            do
            {
                Assert.NotEqual(0, Say(Gold, 1, card, Hard, answer: 2)[2]);
                _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Gold, 3);
            }
            while (!_demo.Fight(_host).bWin);

            var result = Event(Gold, 5);
            Assert.Equal((card, percent), (result[2], result[3]));
            Assert.InRange(result[4], percent + 1, 100);
            return result[4];
        }
    }

    [Fact]
    public void TheYellowArmyIsWornDownUntilTheTroopsMustRest()
    {
        // By the evening the others have left little of it.
        var hour = 0L;
        _host.As(_demo, turn => hour = (turn.Now - ServerClock.Midnight(turn.World)) / ServerClock.SecondsAnHour);
        _demo.Command($"time {24 - hour}");
        _demo.CatchUp();
        var (left, fights) = (Field().nZhanli, 0);
        Assert.Equal(10, Field().playerRecord!.Count);
        while (Own() is { nLeftTime: 0 } and var own && own.nFatigue > 0)
        {
            Assert.NotEqual(0, Say(Yellow, 1, 1)[2]);
            _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Yellow, 2);
            _demo.Fight(_host);
            fights++;
        }

        Assert.InRange(fights, 5, 15);
        Assert.True(Field().nZhanli < left);
        Assert.True(Own().nKilledWarriors > 0);
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Yellow, 1, 1);
        Assert.Equal("FatigueOut", _demo.Refusal());
        Assert.Equal(0, Say(Yellow, 3)[2]);
        Assert.Equal((100, 0), Own() is var fresh ? (fresh.nFatigue, fresh.nLeftTime) : default);

        _demo.Command("time 24");
        Field();
        _host.As(_demo, turn => Assert.Contains(Mails.Of(turn.Player), letter => letter.iFormIndex is >= 95 and <= 98));
    }

    // A player who turns back after the first blows has struck down a few men, not half an army.
    [Fact]
    public void OnlyTheFallenOfALostBattleCountUnderTheYellowBanners()
    {
        Say(Yellow, 1, 1);
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Yellow, 2);
        var battle = _demo.Fight(_host, report: false);
        Assert.Equal(125, battle.iparam![2]);
        (battle.bWin, battle.iround) = (false, battle.iround * 2 / 5);
        _demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, battle);
        var half = battle.battledata!.defence!.warriors!.Sum(static enemy => enemy.nTroops) / 2;
        Assert.InRange(Own().nKilledWarriors, 1, half - 1);
    }

    [Fact]
    public void ItRainsOnceADayAndTheCodeWorksOnce()
    {
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Rain);
        GameEvent rain;
        do
        {
            rain = _demo.Wait(EGameEvent.GE_Activity);
        }
        while (rain.strparam is not { Count: > 0 });
        var packets = rain.strparam[0].Split('&');
        Assert.Equal(9, packets.Length);
        Assert.All(packets.Skip(1), static packet => Assert.True(Reward.TryParse(packet, out _)));
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Rain);
        Assert.Equal("PacketRain_Over", _demo.Refusal());
        foreach (var answer in new[] { 0, -1 })
        {
            _demo.Send(ProtocolType.CS_REDEEM, new GameEvent { strparam = [packets[0]] });
            Assert.Equal(answer, _demo.Wait(EGameEvent.GE_ShopRedeem).intparam![0]);
        }
    }

    private static int Base(int level, int rank, int arena, int luck) => TestTables.With(() =>
        RichCardPay.WithBonuses(
            (long)luck * RichCardPay.OfBattle(CSVActivity.Instance().GetItem(Secret), CSVLevel.Instance().GetItem(level)),
            rank, arena));

    private int Generals(int card)
    {
        var count = 0;
        _host.As(_demo, turn => count = Cards.Of(turn.Player).cards!.Count(own => own.cardID == card));
        return count;
    }

    private SCYellowBattleActivityInfo Field()
    {
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Yellow, 6, -1);
        return _demo.Wait<SCYellowBattleActivityInfo>(ProtocolType.SC_YELLOWBATTLE_ACTIVITYINFO);
    }

    private SCYellowBattlePlayerInfo Own()
    {
        _demo.CatchUp();
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, Yellow, 7);
        return _demo.Wait<SCYellowBattlePlayerInfo>(ProtocolType.SC_YELLOWBATTLE_PLAYERINFO);
    }

    private List<int> Say(int activity, int operation, int first = 0, int second = 0, int? answer = null)
    {
        _demo.Send(ProtocolType.CS_ACTIVITY_EVENT, activity, operation, first, second);
        return Event(activity, answer ?? operation);
    }

    private List<int> Event(int activity, int operation, bool isOld = false)
    {
        if (isOld)
        {
            return _demo.Received.Where(message => message.Id == ProtocolType.SC_GAME_EVENT)
                .Select(message => _demo.Read<GameEvent>(message.Body)).Last(told => Is(told)).intparam!;
        }

        while (true)
        {
            if (_demo.Wait(EGameEvent.GE_Activity) is var told && Is(told))
            {
                return told.intparam!;
            }
        }

        bool Is(GameEvent told) => told.eventtype == (int)EGameEvent.GE_Activity && told.intparam is [var id, var kind, ..]
            && id == activity && kind == operation;
    }
}
