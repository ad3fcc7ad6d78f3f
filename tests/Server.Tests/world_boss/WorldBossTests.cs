using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ProtocolType;

namespace Server.Tests.world_boss;

public sealed class WorldBossTests : IDisposable
{
    private const int Outpost = 1, Town = 3, Altar = 4, Hall = 17;
    private const int Orders = (int)ENormalRewardType.RNT_GLOBALBOSS_ZHANLING;
    private const int ForEmberfall = 101, ForFourCities = 202, ForTheBoss = 301;

    private readonly TurnedClock _clock = new();
    private readonly Host _host;

    // At noon the towns are held, and the boss is attacked.
    public WorldBossTests() => _host = TestHost.Start(options => options with { Bots = 60, Clock = _clock });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void InAnHourEveryCityFallsWithoutThePlayer()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Command("phase boss cities");
        demo.CatchUp();
        Assert.Equal([1u], demo.Last<GameEvent>(SSC_GLOBALBOSS_STATE).uintparam!);
        var held = 0;
        for (var minute = 0; minute < 59; minute++)
        {
            List<int> states = [];
            _host.World.Ask(turn =>
                states = [.. WorldBoss.Mode.Advance(turn).state.cities.Values.Select(static city => city.State)]);
            var open = states.Count(static state => state == CSVGlobalBossCity.Open);
            Assert.InRange(states.Count(static state => state == CSVGlobalBossCity.Held), held, states.Count);
            held = states.Count(static state => state == CSVGlobalBossCity.Held);
            Assert.True(minute switch { < 45 => open >= 2, < 53 => open >= 1, _ => open == 0 },
                $"{open} cities can be attacked in minute {minute}");
            _clock.Now += TimeSpan.FromMinutes(1);
        }

        Assert.Equal(17, held);
        demo.CatchUp();
        Assert.Equal([0u], demo.Last<GameEvent>(SSC_GLOBALBOSS_STATE).uintparam!);
        demo.Send(CS_GLOBALBOSS_REQFEED, 0);
        demo.CatchUp();
        var reports = demo.Received.Where(static message => message.Id == SSC_GLOBALBOSS_SYSFEED)
            .Select(message => demo.Read<GameEvent>(message.Body)).ToList();
        Assert.All(reports, static report => Assert.Equal(4, report.uintparam!.Count));
        Assert.Contains(reports, static report => report is { uintparam: [2, Hall, ..], strparam: [_, "The Hill Drummer"] });

        _clock.Now += TimeSpan.FromMinutes(1);
        Assert.Equal([1u], demo.Wait<GameEvent>(SSC_GLOBALBOSS_STATE).uintparam!);
        demo.CatchUp();
        Assert.Equal(4, Cities(demo).Count(static city => city.bcanattack));
    }

    [Fact]
    public void AnAttackHurtsTheCityAndOpensTheAwardsOnceAlsoAfterAStop()
    {
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            var before = Counts(demo);
            Claim(demo, ForEmberfall);
            Assert.Equal(Refusal.NotEarned, demo.Refusal());

            var had = Souls(demo);
            var fight = Attack(demo, Hall);
            var prize = TestTables.With(() => CSVGlobalBossAward.Instance().PrizeOf(fight.Damage));
            Assert.Equal($"{(int)ERewardType.RT_CardSoul}|0|{Souls(demo) - had}", prize);
            Assert.Equal([before[0] - 1, 0u, before[2] + 1, 0u], Counts(demo));
            var hall = Cities(demo).Single(static city => city.nid == Hall);
            Assert.Equal((ulong)fight.Damage, hall.player_data!.uint64param![1]);
            Assert.InRange(50_000_000 - hall.dnowhp, fight.Damage, 50_000_000);

            Assert.Equal([ForEmberfall], Claimed(demo, ForEmberfall));
            Assert.Equal([ForEmberfall, ForFourCities], Claimed(demo, ForFourCities));
            Claim(demo, ForTheBoss);
            Assert.Equal(Refusal.NotEarned, demo.Refusal());
        }

        _host.Restart(() => _clock.Now += TimeSpan.FromMinutes(1));
        using var again = GameClient.Enter(_host, "demo");
        var souls = Souls(again);
        Claim(again, ForEmberfall);
        Assert.Equal(Refusal.AlreadyDone, again.Refusal());
        again.CatchUp();
        Assert.Equal([ForEmberfall, ForFourCities],
            again.Last<GameEvent>(SC_GLOBALBOSS_REQREWARDID).uintparam!.Select(static id => (int)id));
        Assert.Equal(souls, Souls(again));
        Assert.True(Cities(again).Single(static city => city.nid == Hall).player_data!.uint64param![1] > 0);
    }

    [Theory]
    [InlineData("demo", Town, "Boss_Held")]
    [InlineData("demo", 0, Refusal.Malformed)]
    [InlineData("early", Hall, Refusal.NotOpen)]
    public void WhatCannotBeAttackedCostsNothing(string account, int city, string reason)
    {
        using var player = GameClient.Enter(_host, account);
        var orders = Held(player);
        Ask(player, city);
        Assert.Equal(reason, player.Refusal());
        Assert.Equal(orders, Held(player));
    }

    [Fact]
    public void OnlyWhoHasOrdersMayAttackAndEachPurchaseCostsMore()
    {
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, static turn =>
            Assets.Pay(turn, ERewardType.RG_NORMAL, Assets.Held(turn.Player, ERewardType.RG_NORMAL, Orders), Orders));
        Ask(demo, Hall);
        Assert.Equal("UI_GlobalBoss_ZhanLingNotEnough", demo.Refusal());

        List<int> prices = [];
        for (var purchase = 1; purchase <= 5; purchase++)
        {
            var money = Money(demo);
            demo.Send(CS_GLOBALBOSS_REQBUYPPOWER, new GameEvent { uintparam = [99, 99] });
            Assert.Equal((uint)purchase, demo.Wait<GameEvent>(SC_GLOBALBOSS_SYSPPOWER).uintparam![1]);
            prices.Add(money - Money(demo));
        }

        Assert.Equal([20, 40, 60, 80, 100], prices);
        Assert.Equal(25, Held(demo));
        demo.Send(CS_GLOBALBOSS_REQBUYPPOWER, new GameEvent { uintparam = [5, 0] });
        Assert.Equal("UI_Holiday21", demo.Refusal());
    }

    [Fact]
    public void TwoPlayersBringACityDownTogetherAndBothHearOfIt()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var other = GameClient.Enter(_host, "early");
        _host.As(other, static turn => Reserved.Of(turn.Player).Int32Data![(int)EReservedData32Type.RDT32_Zhanli_Max] = 17_000);
        demo.Command("phase boss cities");
        demo.CatchUp();
        Counts(demo);
        Counts(other);
        Hurt(demo, 4_000_000);
        Hurt(other, 2_500_000);
        // He was still fighting when the city fell.
        Hurt(other, 500_000);

        var seen = demo.Wait<GameEvent>(SSC_GLOBALBOSS_SYSFEED);
        Assert.Equal((2u, "Kiln Guard"), (seen.uintparam![0], seen.strparam![1]));
        var (mine, theirs) =
            (Cities(demo).Single(static city => city.nid == Outpost), Cities(other).Single(static city => city.nid == Outpost));
        Assert.Equal((CSVGlobalBossCity.Held, CSVGlobalBossCity.Held), (mine.nistate, theirs.nistate));
        Assert.Equal([4_000_000UL, 4_000_000], mine.player_data!.uint64param!);
        Assert.Equal([4_000_000UL, 3_000_000], theirs.player_data!.uint64param!);
        Assert.True(Cities(demo).Single(static city => city.nid == 2).bcanattack);

        void Hurt(GameClient player, long damage) => _host.As(player, turn =>
            WorldBoss.Mode.Hurt(turn, CSVGlobalBossCity.Instance().GetItem(Outpost)!,
                (int)WorldBoss.Mode.Advance(turn).number!.Value, damage));
    }

    [Fact]
    public void ABattleThatOutlastsTheHourIsPaidButLeavesTheNewCitiesWhole()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var fights = Counts(demo)[2];
        Ask(demo, Hall);
        var report = demo.Fight(_host, report: false);
        demo.Command("phase boss cities");
        demo.Send(CS_REAL_BATTLE_INFO, report);
        demo.CatchUp();

        Assert.Equal(fights + 1, Counts(demo)[2]);
        Assert.DoesNotContain(Cities(demo), static city => city.player_data?.uint64param is [_, > 0, ..]);
    }

    [Fact]
    public void TheAltarsStrengthenTheBossAndHeldTownsTheArmies()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var (whole, broken) = (new BossMap(), new BossMap());
        Array.ForEach([Town, Altar, 8, 12, 16], city => broken.Of(city).fell = 1);
        _host.As(demo, turn =>
        {
            var hall = CSVGlobalBossCity.Instance().GetItem(Hall)!;
            var (before, after) = (BossFights.Set(turn, hall, whole), BossFights.Set(turn, hall, broken));
            Assert.Equal(4, before.defence!.warriors![0].passiveskills!.Count - after.defence!.warriors![0].passiveskills!.Count);
            Assert.Contains(after.attack!.warriors![0].kNewPassiveSkill!.values!,
                static pair => (pair.key, pair.value) == (64, 500));
            after.randnum = before.randnum;
            Assert.True(Fights.Run(turn, after).Damage > Fights.Run(turn, before).Damage);
        });
    }

    // Only damage counts: a bonus that defends or hurries would be none.
    [Fact]
    public void EachTownAndAltarThatIsHeldAddsDamage() => _host.World.Ask(static turn =>
    {
        const int Power = 30_000, Armies = 40, Seeds = 16;
        const double Least = 1.02;
        var (cities, armies) = (CSVGlobalBossCity.Instance(), Bots.Near(turn.World, Power, Armies));
        foreach (var (target, helpers) in
            new[] { (cities.GetItem(Altar)!, CSVGlobalBossCity.Town), (cities.Boss!, CSVGlobalBossCity.Altar) })
        {
            var alone = Damage(new BossMap());
            Assert.All(cities.m_kItems.Values.Where(city => city.nCityType == helpers), city =>
            {
                var map = new BossMap();
                map.Of(city.id).fell = 1;
                var share = Damage(map) / alone;
                Assert.True(share > Least, $"{city.strCityName}: {share:P1}");
            });

            double Damage(BossMap map) => armies.Sum(army => Enumerable.Range(1, Seeds).Sum(seed =>
            {
                var battle = BossFights.Set(turn.For(army), target, map);
                battle.randnum = (seed * 7919) + army.Id;
                return (double)Fights.Run(turn, battle).Damage;
            }));
        }
    });

    [Theory]
    [InlineData(1)]
    [InlineData(365)]
    public void TheDayIsPaidOnceByLetter(int days)
    {
        using (var demo = GameClient.Enter(_host, "demo"))
        {
            Attack(demo, Hall);
            Claimed(demo, ForEmberfall);
        }

        _host.Restart(() => _clock.Now += TimeSpan.FromDays(days));
        using var again = GameClient.Enter(_host, "demo");
        Assert.Equal([1, 1], Letters(again));
        Assert.Equal([0u, 0u], Counts(again)[1..3]);
        _host.Restart(() => _clock.Now += TimeSpan.FromDays(1));
        using var later = GameClient.Enter(_host, "demo");
        Assert.Equal([1, 1], Letters(later));

        // One for the place, one for the awards that were left.
        int[] Letters(GameClient client)
        {
            int[] found = [];
            _host.As(client, turn => found = [Mails.Of(turn.Player).Count(static mail =>
                mail.iFormIndex is >= 52 and <= 56), Mails.Of(turn.Player).Count(static mail => mail.iFormIndex == 57)]);
            return found;
        }
    }

    [Fact]
    public void WhatIsSaidAtTheBeaconIsHeardThere()
    {
        using var demo = GameClient.Enter(_host, "demo");
        using var early = GameClient.Enter(_host, "early");
        var line = new ChatMsg { iChatType = (int)EChatMsgType.CMT_GlobalBoss, strContent = "Altars first!" };
        early.Send(CHAT_MSG, line);
        Assert.Equal(Refusal.NotOpen, early.Refusal());

        demo.Send(CHAT_MSG, line);
        while (demo.Wait<ChatMsg>(CHAT_MSG).strContent != line.strContent)
        {
        }

        early.CatchUp();
        Assert.DoesNotContain(early.Received,
            message => message.Id == CHAT_MSG && early.Read<ChatMsg>(message.Body).strContent == line.strContent);
    }

    private static void Ask(GameClient client, int city) =>
        client.Send(CS_BATTLE, new CSBattle { battleType = (int)EBattleType.EBT_GLOBALBOSS_PVE, battleValue = 12000 + city });

    private static void Claim(GameClient client, int award) =>
        client.Send(CS_GLOBALBOSS_REQGETREWARD, new GameEvent { uintparam = [(uint)award] });

    private static List<int> Claimed(GameClient client, int award)
    {
        client.CatchUp();
        Claim(client, award);
        return [.. client.Wait<GameEvent>(SC_GLOBALBOSS_REQREWARDID).uintparam!.Select(static id => (int)id)];
    }

    /// <summary>Orders, purchases, battles, time of the last purchase.</summary>
    private static List<uint> Counts(GameClient client)
    {
        client.CatchUp();
        client.Send(CS_GLOBALBOSS_REQPPOWER, 0);
        return client.Wait<GameEvent>(SC_GLOBALBOSS_SYSPPOWER).uintparam!;
    }

    private Fight Attack(GameClient client, int city)
    {
        Fight? fought = null;
        Ask(client, city);
        var report = client.Fight(_host);
        client.CatchUp();
        _host.World.Ask(turn => fought = new Referee(turn.World.BattleRules, report).Follow(report));
        return fought!;
    }

    private List<GlobalBossCity> Cities(GameClient client)
    {
        List<GlobalBossCity> cities = [];
        foreach (var id in Enumerable.Range(1, 17))
        {
            client.CatchUp();
            client.Send(CS_GLOBALBOSS_REQCITYSTATE, new GameEvent { uintparam = [(uint)id] });
            client.CatchUp();
            cities.Add(client.Received.Where(static message => message.Id == SSC_GLOBALBOSS_CITYINFO)
                .Select(message => client.Read<SSCSysGlobalBossCityInfo>(message.Body).cityinfo!)
                .Last(told => told is [var only] && only.nid == id)[0]);
        }

        return cities;
    }

    private int Held(GameClient client) => Count(client, ERewardType.RG_NORMAL, Orders);

    private int Money(GameClient client) => Count(client, ERewardType.RT_Money);

    private int Souls(GameClient client) => Count(client, ERewardType.RT_CardSoul);

    private int Count(GameClient client, ERewardType kind, int parameter = 0)
    {
        var held = 0;
        _host.As(client, turn => held = Assets.Held(turn.Player, kind, parameter));
        return held;
    }
}
