using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.game;

public sealed class PowerTests
{
    [Fact]
    public void TheRecordFollowsTheArmyUpButNotDown()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");
        var plan = demo.Last<SCDataTroops>(ProtocolType.SC_TROOPS);
        var before = demo.Last<ReservedDataAsset>(ProtocolType.SC_RESERVED_ASSET).Int32Data![0];

        plan.troops!.ForEach(troop =>
            demo.Send(ProtocolType.CS_CARD_UPGRADE, new CSCardUpgrade { cardguid = troop.commandercardguid, levelnum = 15 }));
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
        using var early = host.EnterAsBeginner();
        var gifts = TestTables.With(() =>
            CSVSystemLimit.Instance().m_kItems.Values.Where(row => row.arrExtraReward[0] != 0).ToList());

        early.Send(ProtocolType.CS_OPEN_LIMIT, [.. gifts.Select(row => row.id)]);
        early.Send(ProtocolType.CS_OPEN_LIMIT, [.. gifts.Select(row => row.id)]);
        early.CatchUp();

        var reached = gifts.Count(row => row is { bOpen: 1, zhanliLimit: 0, guanQiaLimit: [0, <= 2] });
        Assert.InRange(reached, 1, gifts.Count - 1);
        Assert.Equal(reached, early.CountRewards());
    }

    /// <summary>Its row asks for more power than when it was opened.</summary>
    [Fact]
    public void ASystemThatStaysOpenGivesItsGift()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = host.EnterAsBeginner();
        host.As(early, static turn =>
        {
            var limits = Limits.Of(turn.Player);
            limits.bitFlag = Bits.With(limits.bitFlag, (int)ELimitIndex.LI_CupCountry);
        });

        early.Send(ProtocolType.CS_OPEN_LIMIT, (int)ELimitIndex.LI_CupCountry);
        early.CatchUp();
        Assert.Equal(1, early.CountRewards());
    }

    [Fact]
    public void AGiftTakenInAnOlderWorldCountsForItsOwnSystem()
    {
        const int weaponsOnceArenaNow = 10;
        using var host = TestHost.Start(static options => options with { Bots = 0 });
        using (var early = host.EnterAsBeginner())
        {
            host.As(early, static turn =>
            {
                Campaign.WinFirst(turn.Player, 12, static _ => 3);
                Limits.OpenDue(turn);
                Limits.Of(turn.Player).rewardFlag = Bits.With([], weaponsOnceArenaNow);
            });
        }

        using var again = GameClient.Enter(host, TestHost.Beginner);
        again.Send(ProtocolType.CS_OPEN_LIMIT, (int)ELimitIndex.LI_Weapon);
        again.CatchUp();
        Assert.Equal(0, again.CountRewards());
        host.As(again, static turn => Assert.False(Bits.Has(Limits.Of(turn.Player).rewardFlag, weaponsOnceArenaNow)));
    }

    /// <summary>
    /// The town shows the first system that is still closed. Were one far ahead before the nearest, it would put a newcomer off.
    /// Power counts as the level whose enemies are as strong; within half a chapter either of two may come first.
    /// </summary>
    [Fact]
    public void WhatOpensNextIsNamedBeforeWhatOpensLater()
    {
        const int halfAChapter = CampaignLevels.PerChapter / 2;
        var systems = TestTables.With(static () => CSVSystemLimit.Instance().m_kItems.Values
            .Where(static row => row is { bOpen: 1, nOrder: < 64 } && row.arrExtraReward[0] != 0)
            .OrderBy(static row => row.nOrder)
            .Select(static row => (row.strDesc, Level: Math.Max(row.guanQiaLimit[1], LevelOf(row.zhanliLimit))))
            .ToList());

        Assert.All(systems.Index(), system => Assert.InRange(
            system.Item.Level, 0, systems.Skip(system.Index).Min(static later => later.Level) + halfAChapter));

        static int LevelOf(int power) =>
            CSVLevel.Instance().m_kItems.Values.Where(static level => level.nType == 0)
                .OrderBy(static level => level.id).TakeWhile(level => level.nStandardZhanli < power).Count();
    }

    /// <summary>No gate may ask for more power than it has, or nobody could try what lies behind.</summary>
    [Fact]
    public void TheDemoAccountHasAllSystems()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var demo = GameClient.Enter(host, "demo");

        host.As(demo, static turn => Assert.Empty(CSVSystemLimit.Instance().m_kItems.Values
            .Where(row => row.bOpen != 0 && !Limits.Has(turn.Player, (ELimitIndex)row.id))
            .Select(row => $"{row.strDesc} wants {row.zhanliLimit} of {Power.Of(turn.Player)}")));
    }

    /// <summary>The late systems have no button of their own to show, so the server says which are open.</summary>
    [Fact]
    public void ALateSystemIsAnnouncedOnce()
    {
        using var host = TestHost.Start(options => options with { Bots = 0 });
        using var early = GameClient.Enter(host, "early");
        early.Command("level 44");
        early.CatchUp();

        Assert.Single(early.Received, message => message.Id == ProtocolType.SC_GAME_EVENT
            && early.Read<GameEvent>(message.Body) is { eventtype: (int)EGameEvent.GE_LimitOpen, intparam: [(int)ELimitIndex.LI_Date, ..] });
    }
}
