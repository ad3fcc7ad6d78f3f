using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.shop;

public sealed class ShopTests : IDisposable
{
    private readonly Host host = TestHost.Start(options => options with { Bots = 0 });
    private readonly GameClient _demo;

    public ShopTests() => _demo = GameClient.Enter(host, "demo");

    public void Dispose()
    {
        _demo.Dispose();
        host.Dispose();
    }

    [Fact]
    public void EachRowOfTheShopIsSoldOnce()
    {
        var before = _demo.Last<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS);

        _demo.Send(ProtocolType.CS_REQ_SHOP_BUY, 1, 3);
        var after = _demo.Wait<SCDataMyAssets>(ProtocolType.SC_DATA_MYASSETS);
        Assert.Equal((before.money - 50, before.nMilitaryOrder + 60), (after.money, after.nMilitaryOrder));
        Assert.Equal([1], _demo.Wait<GameEvent>(ProtocolType.SC_RSP_SHOP_BUY).intparam!);
        Assert.Equal([1, 3], _demo.Wait(EGameEvent.GE_ShopGameGoods).intparam!);

        _demo.Send(ProtocolType.CS_REQ_SHOP_BUY, 1, 3);
        _demo.Wait(EGameEvent.GE_PopMessageBox);
    }

    [Fact]
    public void EveryMarketAnswersAndAnOpenOneSells()
    {
        _demo.Send(ProtocolType.CS_SMARKET_INFO, 0);
        var open = _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).iOpenSmarketIds!;
        _demo.Send(ProtocolType.CS_SMARKET_INFO, 9999);
        Assert.Equal(0, _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iOpen);

        foreach (var id in open)
        {
            _demo.Send(ProtocolType.CS_SMARKET_INFO, id);
            var market = _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!;
            Assert.All(market.items!, item => Assert.True(item.iCsvId > 0));
        }

        _demo.Send(ProtocolType.CS_SMARKET_BUY, open[0], 0);
        Assert.Equal([0, 1, 0, 0, 0], _demo.Wait<GameEvent>(ProtocolType.SC_SMARKET_BUY).intparam!);
        _demo.Send(ProtocolType.CS_SMARKET_BUY, open[0], 0);
        Assert.Equal(1, _demo.Wait<SCSMarketInfo>(ProtocolType.SC_SMARKET_INFO).market!.iTriggerType);
    }
}
