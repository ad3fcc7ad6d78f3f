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
        using var early = GameClient.Enter(host, "early");
        var gifts = TestTables.With(() =>
            CSVSystemLimit.Instance().m_kItems.Values.Where(row => row.arrExtraReward[0] != 0).ToList());

        early.Send(ProtocolType.CS_OPEN_LIMIT, [.. gifts.Select(row => row.id)]);
        early.Send(ProtocolType.CS_OPEN_LIMIT, [.. gifts.Select(row => row.id)]);
        early.CatchUp();

        var reached = gifts.Count(row => row is { bOpen: 1, zhanliLimit: 0, guanQiaLimit: [0, <= 2] });
        Assert.InRange(reached, 1, gifts.Count - 1);
        Assert.Equal(reached, early.Received.Count(message => message.Id == ProtocolType.SC_NORMAL_REWARD_INFO));
    }
}
