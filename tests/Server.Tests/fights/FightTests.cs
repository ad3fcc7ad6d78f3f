using System.Net;
using System.Text.Json.Nodes;
using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.fights;

public sealed class FightTests : IDisposable
{
    private const ProtocolType Duel = (ProtocolType)32000;
    private const EBattleType Reported = EBattleType.EBT_Kakao;
    private const EBattleType Unreported = EBattleType.EBT_ANNIVER_Bandit;

    private readonly List<Fight> _settled = [];
    private readonly Host _host;

    // The player meets his own army at a percentage of its strength.
    public FightTests() => _host = TestHost.Start(options => options with
    {
        Bots = 0,
        Feature = routes =>
        {
            routes.Settlers[Reported] = routes.Settlers[Unreported] = (_, fight) => _settled.Add(fight);
            routes.On<GameEvent>(Duel, (turn, request) =>
            {
                var own = Armies.Of(turn.World, turn.Player, Reported);
                var battle = Fights.Set(turn, (EBattleType)request.Number(0), own, own);
                battle.defence!.Times(request.Number(1) / 100.0);
                battle.runmode = (int)EDllRunMode.RM_MANUAL;
                Fights.Begin(turn, battle);
            });
        },
    });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void AnHonestReportIsFoundAgainAndSettledOnce()
    {
        using var demo = GameClient.Enter(_host, "demo");
        var reports = new List<BattleInfo>();
        for (var battle = 0; battle < 12; battle++)
        {
            demo.Send(Duel, (int)Reported, 100);
            reports.Add(demo.Fight(_host));
            demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, reports[^1]);
        }

        demo.CatchUp();
        Assert.Equal(reports.Select(Outcome), _settled.Select(fight => Outcome(fight.Info)));
        Assert.Equal(2, reports.DistinctBy(report => report.bWin).Count());

        static object Outcome(BattleInfo info) => (info.bid, info.bWin, info.iGetStar, info.iround);
    }

    [Fact]
    public void ALiarGetsNothingAndCannotSilenceHisEnemy()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Send(Duel, (int)Reported, 200);
        var lie = demo.Fight(_host, report: false);
        var enemyCasts = lie.battledata!.defence!.skillQueue!.items!.Count;
        (lie.bWin, lie.iGetStar, lie.battledata.defence.skillQueue) = (true, 5, null);
        lie.battledata.attack!.Times(100);

        demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, lie);

        demo.Wait(EGameEvent.GE_BattleException);
        var fight = Assert.Single(_settled);
        Assert.Equal((false, 0, enemyCasts), (fight.Won, fight.Stars, fight.Data.defence!.skillQueue!.items!.Count));
        Assert.NotEqual(0, enemyCasts);
    }

    [Fact]
    public void ABattleGivenUpIsLostAndItsDamageCountsUpToThere()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Send(Duel, (int)Reported, 50);
        var report = demo.Fight(_host, report: false);
        var whole = 0L;
        _host.World.Ask(turn => whole = new Referee(turn.World.BattleRules, report).FightAlone().Damage);
        Assert.True(report.bWin);

        (report.bWin, report.iround) = (false, report.iround * 3 / 4);
        demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, report);
        report.bWin = true;
        demo.Send(ProtocolType.CS_REAL_BATTLE_INFO, report);

        demo.CatchUp();
        Assert.False(Assert.Single(_settled).Won);
        Assert.InRange(_settled[0].Damage, 1, whole - 1);
    }

    [Fact]
    public void APendingBattleOutlivesAStopAndIsLostWhenDroppedOrLeftForAnother()
    {
        using var before = GameClient.Enter(_host, "demo");
        before.Send(Duel, (int)Reported, 50);
        var begun = before.Wait(ProtocolType.SC_PRO_BATTLE_INFO);

        _host.Restart();
        using var demo = GameClient.Enter(_host, "demo");
        demo.Wait(EGameEvent.GE_BattleRestart);
        demo.Send(ProtocolType.CS_RESTARTBATTLECONFIRM, 1);
        Assert.Equal(begun, demo.Wait(ProtocolType.SC_PRO_BATTLE_INFO));

        demo.Send(Duel, (int)Reported, 50);
        demo.Send(ProtocolType.CS_RESTARTBATTLECONFIRM, 2);
        demo.Send(ProtocolType.CS_RESTARTBATTLECONFIRM, 1);
        Assert.Equal(Refusal.Gone, demo.Refusal());
        Assert.Equal([false, false], _settled.Select(fight => fight.Won));
    }

    [Fact]
    public async Task ABattleWithoutAReportIsFoughtHereAndCanBeFetchedUntilNewerOnesPushItOut()
    {
        using var demo = GameClient.Enter(_host, "demo");
        demo.Send(Duel, (int)Unreported, 50);
        var id = demo.Wait<BattleInfo>(ProtocolType.SC_PRO_BATTLE_INFO).bid!;
        Assert.True(Assert.Single(_settled).Won);
        _host.Restart();

        var record = demo.Read<BattleData>(await (await Fetch("GETBRECORD")).Content.ReadAsByteArrayAsync(
            TestContext.Current.CancellationToken));
        Assert.Equal((id, true), (record.id, record.fromwin));
        Assert.NotEmpty(record.attack!.skillQueue!.items!);
        Assert.Equal(-record.attack.warriors![0].fStartPosX, record.defence!.warriors![0].fStartPosX);
        var summary = JsonNode.Parse(await (await Fetch("GETBRECORDABS")).Content.ReadAsStringAsync(
            TestContext.Current.CancellationToken))!;
        Assert.Equal(string.Join(' ', record.defence.warriors.Select(warrior => warrior.csvid)), (string?)summary["dcsvid"]);
        foreach (var typed in new[] { id, id.Split(':')[0] })
        {
            using var web = new HttpClient();
            using var question = new StringContent($"{{\"id\":{typed},\"is_test\":0}}");
            var reply = await web.PostAsync($"http://127.0.0.1:{_host.WebPort}/brecordcenter/get_brecord_body", question,
                TestContext.Current.CancellationToken);
            var body = JsonNode.Parse(await reply.Content.ReadAsStringAsync(TestContext.Current.CancellationToken))!;
            Assert.Equal(id, demo.Read<BattleData>(Convert.FromBase64String((string)body["data"]!["battledata"]!)).id);
            Assert.Equal(HttpStatusCode.OK, (await Fetch("GETBRECORD", typed)).StatusCode);
        }

        _host.World.Ask(turn => _ = Enumerable.Range(0, Records.Kept).Select(_ => Records.NewId(turn.World)).ToList());
        Assert.Equal(HttpStatusCode.NotFound, (await Fetch("GETBRECORD")).StatusCode);

        async Task<HttpResponseMessage> Fetch(string method, string? typed = null)
        {
            using var web = new HttpClient();
            using var form = new FormUrlEncodedContent(new Dictionary<string, string> { ["m"] = method, ["battleid"] = typed ?? id });
            return await web.PostAsync($"http://127.0.0.1:{_host.WebPort}/records", form, TestContext.Current.CancellationToken);
        }
    }

    [Fact]
    public void ACommanderTakesTheSkillsOfHisWeaponAndHisSoulAlong()
    {
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, turn =>
        {
            var plan = Troops.Of(turn.Player).InUse;
            var (troop, soul) = (plan.troops![0], Cards.Find(turn.Player, plan.troops[0].commandercardguid)!);
            var weapon = Weapons.Of(turn.Player).weapons!.Single(weapon => weapon.guid == troop.magicweaponguid);
            (plan.jianghunCard, soul.juexingActive, weapon.ultraAttrs) =
                (0, false, [.. Enumerable.Repeat(WeaponAbilities.NoPassive, 3)]);
            var bare = First();
            var skill = CSVPassiveSkillBag.Instance().m_kItems.Values
                .Select(entry => CSVPassiveSkill.Instance().Find(entry.nItemID, 1))
                .First(skill => skill?.nPassive == 1 && !KindsOf(bare).Contains(skill.nType))!;

            (plan.jianghunCard, soul.juexingActive, weapon.ultraAttrs[0], weapon.ultraExps![0]) =
                ((uint)soul.guid, true, skill.nType, 1_000_000);

            Assert.Contains(skill.nType, KindsOf(First()));
            Assert.Null(bare.jianghun_passiveskills);
            Assert.Contains(Awakening.Skill(soul), First().jianghun_passiveskills!);

            WarriorDesc First() => Armies.Of(turn.World, turn.Player, Reported).warriors![0];
        });

        static IEnumerable<int> KindsOf(WarriorDesc warrior) =>
            warrior.passiveskills!.Select(id => CSVPassiveSkill.Instance().GetItem(id)!.nType);
    }

    [Theory]
    [InlineData(1000, 470, 530)]
    [InlineData(1100, 630, 690)]
    [InlineData(500, 0, 25)]
    public void OddsFollowPower(int power, int least, int most)
    {
        var random = new Random(1);
        Assert.InRange(Enumerable.Range(0, 1000).Count(_ => Fights.Odds(random, power, 1000)), least, most);
    }
}
