using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.campaign;

public sealed class LevelTests : IDisposable
{
    private readonly Host _host = TestHost.Start(options => options with { Bots = 0 });

    public void Dispose() => _host.Dispose();

    [Fact]
    public void AWonLevelCostsOrdersAndOpensTheNext()
    {
        const int Place = 12;
        using var demo = GameClient.Enter(_host, "demo");
        _host.As(demo, turn =>
        {
            var levels = Campaign.Of(turn.Player);
            (levels.normalopen, levels.normalstars) = ([1], []);
            Campaign.WinFirst(turn.Player, Place, _ => 1);
        });
        var orders = demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder;

        Begin(demo, Place + 1);
        Assert.Equal("Level_Refused_OutOfTurn", demo.Refusal());
        Begin(demo, Place);
        var report = demo.Fight(_host);

        Assert.True(report.bWin);
        Assert.Equal([Place, 1, report.iGetStar], demo.Wait(EGameEvent.GE_Level).intparam![..3]);
        Assert.Equal([Place + 1, 1, 0], demo.Wait(EGameEvent.GE_Level).intparam![..3]);
        Assert.Equal(orders - 5, demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS).nMilitaryOrder);
    }

    private static void Begin(GameClient client, int level, EBattleType type = EBattleType.EBT_PVE) =>
        client.Send(ProtocolType.CS_BATTLE, new CSBattle { battleType = (int)type, battleValue = level });
}
