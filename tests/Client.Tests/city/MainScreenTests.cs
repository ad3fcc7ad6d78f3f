using Engine;
using Shared;
using Xunit;

namespace Client.Tests.city;

/// <summary>The main screen.</summary>
public sealed class MainScreenTests : CityTest
{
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
