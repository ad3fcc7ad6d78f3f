using Shared;
using Xunit;

namespace Client.Tests.game;

public sealed class HubLoginTests : ServerTest
{
    [Fact]
    public void ThePlayersGoodsAreThereAfterLogin()
    {
        GameContent.Load();
        SYSInfoSystem.Instance().Exit();
        PlayerData.s_kInstance = null;
        PlayerData.Instance().Init();
        var hub = SYSInfoSystem.Instance();
        hub.Init();

        Errors.Expect("Key: Login_Days");
        using var host = Start();
        Enter();
        Assert.True(Within(5, () => hub.GetAssetDirty() > 0 && hub.GetMaxZhanli() > 0), "no assets or no power");

        Assert.True(hub.GetMoney() > 0 && hub.GetCardSoul() > 0 && hub.GetMilitaryOrder() > 0);
        Assert.True(hub.GetZhanliLevel() > 0);
        Assert.NotEmpty(hub.GetMyZhanliLevelTitle());
        Assert.True(hub.IsOpened((int)ELimitIndex.LI_Card, false));
        Assert.Equal("", hub.CheckResource(1, ERewardType.RT_Money, 0));
    }
}
