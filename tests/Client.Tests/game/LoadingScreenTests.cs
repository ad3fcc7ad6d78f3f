using Client.Tests.ui;
using Xunit;

namespace Client.Tests.game;

public sealed class LoadingScreenTests : WindowTest
{
    [Fact]
    public void ASceneWhoseSetUpFailsIsShownAsItIs()
    {
        var screen = Manager.GetLoadingUI()!.Get<UILoading>()!;
        screen.SetType(0);
        MessageHelper.Broadcast(MessageName.MN_LevelLoadedPercent, Client.Game.LOAD_SCENE_RATIO);
        Tick(200, 0.1f);
        Assert.EndsWith("70 % ", screen.m_kPercent.text, StringComparison.Ordinal);

        Errors.Expect("is shown as it is");
        Tick(200, 0.1f);
        Assert.EndsWith("100 % ", screen.m_kPercent.text, StringComparison.Ordinal);
    }
}
