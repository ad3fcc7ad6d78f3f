using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.game;

public sealed class PowerTests
{
    // Tie Hongmei, an archer with 197, 115 and 168; general 215 is one of her partners.
    private const int General = 101;

    [Fact]
    public void EverySourceAddsWhatItsTableSays() => TestTables.With(() =>
    {
        var commander = new OneCard { guid = 1, cardID = General, caredLevel = 1 };
        var partner = new OneCard { guid = 2, cardID = 215, caredLevel = 1 };
        var weapon = new OneMagicWeapon { guid = 3, csvID = 101, baseAttrs = [7, 3, 5], ultraAttrs = [10, WeaponAbilities.NoPassive], ultraExps = [40, 0] };
        var troop = new SCDataTroops.OneTroop { commandercardguid = 1 };
        var army = new ArmyPower(new SCDataCards { cards = [commander, partner] }, new SCDataMagicWeapons { weapons = [weapon] }, null, null);
        Assert.Equal(2 * (197 + 115 + 168), army.Of(new SCDataTroops { troops = [troop, new()] }));

        // Dragon stones give 4, 8 and 12 troops a star, and a finished level counts four.
        (commander.arrStoneLevel, commander.arrStoneStar) = ([3, 0, 0, 0], [2, 0, 0, 0]);
        Assert.Equal(new Abilities(197, 115, 168 + 16 + 32 + 24), army.Commander(troop));

        // The forward gives half of his force, and a quarter more as her partner.
        (commander.arrStoneLevel, troop.xianfengcardguid) = (null, 2);
        var half = CardAbilities.FromTable(partner).Force / 2;
        Assert.Equal(new Abilities(197 + half + (half / 4), 115, 168), army.Commander(troop));

        // A blade enhanced once gives 4, 2 and 3 more; its passive stands at level 2, which is worth 40.
        (troop.xianfengcardguid, troop.magicweaponguid, weapon.enhanceLev) = (0, 3, 1);
        Assert.Equal((2 * (480 + 15 + 9)) + 40, army.Of(troop));

        // Two ranks of soldiers give 2 % each, beside all techs of the first.
        var tech = new SCDataSoldiresTech { soldires = [new(), new() { level = 1 }] };
        Assert.Equal(new Abilities(3, 2, 3), CardAbilities.Tech(commander, tech));
        tech.soldires[1].level = 2;
        Assert.InRange(CardAbilities.Tech(commander, tech).Force, (197 * 4 / 100) + 1, 197 / 5);
        return true;
    });

    [Fact]
    public void TheRecordFollowsTheArmyUpButNotDown()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        var plan = demo.Last<SCDataTroops>(ProtocolType.SC_TROOPS);
        var army = new ArmyPower(
            demo.Last<SCDataCards>(ProtocolType.SC_MYCARDS),
            demo.Last<SCDataMagicWeapons>(ProtocolType.SC_MWEAPON_SYNC_WEAPON),
            demo.Last<SCDataSoldiresTech>(ProtocolType.SC_SOLDIRES),
            demo.Last<EquipmentAsset>(ProtocolType.SC_Equipment_Asset));
        var before = demo.Last<ReservedDataAsset>(ProtocolType.SC_RESERVED_ASSET).Int32Data![0];
        Assert.Equal(TestTables.With(() => army.Of(plan)), before);

        plan.troops!.ForEach(troop => demo.Send(ProtocolType.CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = troop.commandercardguid, levelnum = 15 }));
        var risen = Weigh();
        var told = demo.Wait(EGameEvent.GE_ZhanliLevelChange).intparam!;
        Assert.True(risen > before && told[0] == risen && told[1] > told[2]);

        demo.Send(ProtocolType.CS_TROOPS_ROLE_CHANGED, new CSTroopsRoleChanged { roletype = (int)ETroopRoles.TR_Forward });
        Assert.Equal(risen, Weigh());

        int Weigh()
        {
            demo.Send(ProtocolType.CS_ZHANLI_CHANGE);
            return demo.Wait<ReservedDataAsset>(ProtocolType.SC_RESERVED_ASSET).Int32Data![0];
        }
    }

    [Fact]
    public void TheGiftOfASystemIsGivenOnceItIsReached()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = GameClient.Enter(host, "early");
        var gifts = TestTables.With(() => CSVSystemLimit.Instance().m_kItems.Values.Where(row => row.arrExtraReward[0] != 0).ToList());

        early.Send(ProtocolType.CS_OPEN_LIMIT, [.. gifts.Select(row => row.id)]);
        early.Send(ProtocolType.CS_OPEN_LIMIT, [.. gifts.Select(row => row.id)]);
        early.CatchUp();

        var reached = gifts.Count(row => row is { bOpen: 1, zhanliLimit: 0, guanQiaLimit: [0, <= 2] });
        Assert.InRange(reached, 1, gifts.Count - 1);
        Assert.Equal(reached, early.Received.Count(message => message.Id == ProtocolType.SC_NORMAL_REWARD_INFO));
    }
}
