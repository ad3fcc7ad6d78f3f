using Engine;
using Server;
using Shared;
using Xunit;

namespace Client.Tests.city;

/// <summary>The main screen, filled by the demo account of a real server.</summary>
public sealed class MainScreenTests : CityTest
{
    [Fact]
    public void ShowsThePlayerAndLeadsToItsWindows()
    {
        PlayerData.s_kInstance = null;
        PlayerData.Instance().Init();
        Game.InitNetModule();
        using Host host = new(new ServerOptions { GamePort = 0, WebPort = 0, Seed = 1, Bots = 0, Log = static _ => { } });
        net.LocalLogin.Enter(Game, host, "demo", Within);
        Assert.True(Within(5, static () => PlayerData.Instance().GetDataDirtyFlag(DataTypeIndex.DTI_Limit) > 0), "no list of open systems");
        Enter(ELevel.LVL_Town);
        Manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0);
        Tick(60, 0.05f);
        UIMain screen = Manager.GetUIObject(FULLSCREENUI.UI_MAIN)!.Get<UIMain>()!;

        SYSInfoSystem info = SYSInfoSystem.Instance();
        Assert.True(info.GetMoney() > 0);
        Assert.Equal(StringHelper.NumberSpilt(info.GetMoney()), screen.m_kMoneyLabel.text);
        Assert.Equal($"{info.GetMilitaryOrder()}/{info.m_iMaxJunLinLimit}", screen.m_kOrdersLabel.text);

        // The bars begin collapsed; the button beside them brings them in.
        Assert.False(screen.m_bButtonExpanded);
        screen.onExpandBtnClick(null);
        Tick(60, 0.02f);
        Assert.True(screen.m_bButtonExpanded);
        Assert.Equal(-274.7f, screen.m_kBtnTroop.Transform.LocalPosition.Y, 0.1f);
        Assert.Equal(418, screen.m_kBtnTroop.Transform.LocalPosition.X, 0.1f);

        screen.OnBtnTroopClick(null, false);
        Assert.Equal(FULLSCREENUI.UI_BUDUI, Manager.GetStackTopUIType());
        Game.Disconnect();
    }

    [Fact]
    public void ANewSystemFliesToItsPlace()
    {
        Enter(ELevel.LVL_Town);
        UIMain screen = Manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0)!.Get<UIMain>()!;
        Tick(10, 0.02f);
        MessageHelper.Broadcast(MessageName.MN_TaskLevelOpen, (int)ELimitIndex.LI_Arena);
        Tick(10, 0.02f);
        Assert.False(UIMain.IsOnGuideUI());
        Tick(160, 0.02f);
        Assert.True(UIMain.IsOnGuideUI());
        Assert.True(screen.m_kUnlockPanel.ActiveInScene);

        Tap(screen.CenterButton!.m_kButton.Name);
        Tick(100, 0.02f);
        Tap(nameof(UIMain.m_kButton));
        Assert.False(UIMain.IsOnGuideUI());
        Assert.True(screen.m_kBtnArena.Active);
        Assert.Empty(screen.m_lNewOpenMenus);
    }

    [Fact]
    public void ButtonsSlideInSteps()
    {
        SceneObject go = new("Button");
        UIMainButton button = new(go);
        button.MoveUp();
        Tick(2, 0.02f);
        button.MoveUp();
        Assert.Equal(150, go.Transform.LocalPosition.Y, 0.01f);
        for (int i = 0; i < 100; i++)
        {
            Tick(1, 0.02f);
            button.Update();
        }

        Assert.True(button.IsIdleState());
        Assert.Equal(300, go.Transform.LocalPosition.Y, 0.01f);
    }
}
