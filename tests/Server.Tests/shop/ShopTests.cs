using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.shop;

public sealed class ShopTests : IDisposable
{
    private readonly Host host = TestHost.Start(options => options with { Bots = 0 });
    private readonly GameClient demo;

    public ShopTests() => demo = GameClient.Enter(host, "demo");

    public void Dispose()
    {
        demo.Dispose();
        host.Dispose();
    }

    [Fact]
    public void EachRowOfTheShopIsSoldOnce()
    {
        var before = demo.Read<SCDataMyAssets>(demo.Received.Last(message => message.Id == ProtocolType.SC_DATA_MYASSETS).Body);

        demo.Send(ProtocolType.CS_REQ_SHOP_BUY, 1, 3);
        var after = demo.Wait<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS);
        Assert.Equal((before.money - 50, before.nMilitaryOrder + 60), (after.money, after.nMilitaryOrder));
        Assert.Equal([1], demo.Wait<GameEvent>(ProtocolType.SC_RSP_SHOP_BUY).intparam!);
        Assert.Equal([1, 3], demo.Wait(EGameEvent.GE_ShopGameGoods).intparam!);

        demo.Send(ProtocolType.CS_REQ_SHOP_BUY, 1, 3);
        demo.Wait(EGameEvent.GE_PopMessageBox);
    }

    [Fact]
    public void EveryMarketAnswersAndAnOpenOneSells()
    {
        demo.Send(ProtocolType.CS_SMARKET_INFO, 0);
        var open = demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).iOpenSmarketIds!;
        demo.Send(ProtocolType.CS_SMARKET_INFO, 9999);
        Assert.Equal(0, demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iOpen);

        foreach (var id in open)
        {
            demo.Send(ProtocolType.CS_SMARKET_INFO, id);
            var market = demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!;
            Assert.All(market.items!, item => Assert.True(item.iCsvId > 0));
        }

        demo.Send(ProtocolType.CS_SMARKET_BUY, open[0], 0);
        Assert.Equal([0, 1, 0, 0, 0], demo.Wait<GameEvent>(ProtocolType.SC_SMARKET_BUY).intparam!);
        demo.Send(ProtocolType.CS_SMARKET_BUY, open[0], 0);
        Assert.Equal(1, demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iTriggerType);
    }
}
