using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.ui;

public sealed class ScreenAdaptationTests : IDisposable
{
    public ScreenAdaptationTests() => GameLoop.Reset();

    public void Dispose()
    {
        UISafeAreaControl.NCutOutHeight = 0;
        View.SetSize(1136, 640);
        GameLoop.Reset();
    }

    [Theory]
    [InlineData(1136, 640, 0, 0)]
    [InlineData(1920, 1080, 0, 0.9f)]
    [InlineData(2160, 1080, 0, 72)]
    [InlineData(2340, 1080, 0, 125.3f)]
    [InlineData(2340, 1080, 80, 45.3f)]
    [InlineData(1024, 768, 0, 0)]
    public void Docked_widgets_reach_the_edge_of_the_screen(int width, int height, int cutOut, float offset)
    {
        View.SetSize(width, height);
        UISafeAreaControl.NCutOutHeight = cutOut;
        Assert.Equal(offset, UIUtility.GetDockOffsetX(), 0.1f);

        var docked = new SceneObject("docked").Add<UIAutoPosition>();
        docked.m_eTYpe = EPosType.Left;
        GameLoop.Tick(0.02f);
        Assert.Equal(6 - offset, docked.Transform.LocalPosition.X, 0.1f);

        // The player resizes the window.
        View.SetSize(1136, 640);
        Assert.Equal(6, docked.Transform.LocalPosition.X, 0.1f);
    }

    [Theory]
    [InlineData(1024, 768, 106)]
    [InlineData(1280, 800, 35)]
    [InlineData(1500, 640, 0)]
    public void Docked_widgets_and_backdrops_follow_a_high_screen(int width, int height, float gain)
    {
        var (above, below) = (new SceneObject("above").Add<UIVerticalEdge>(), new SceneObject("below").Add<UIVerticalEdge>());
        var backdrop = new SceneObject("backdrop").Add<UIScaleToHeight>();
        above.top = true;
        GameLoop.Tick(0.02f);

        View.SetSize(width, height);
        Assert.Equal(gain, above.Transform.LocalPosition.Y, 0.1f);
        Assert.Equal(-gain, below.Transform.LocalPosition.Y, 0.1f);
        Assert.Equal(320 + gain, 320 * backdrop.Transform.LocalScale.Y, 0.1f);

        View.SetSize(1136, 640);
        Assert.Equal(0, above.Transform.LocalPosition.Y, 0.1f);
    }

    [Fact]
    public void A_background_covers_a_wide_screen_in_its_proportions()
    {
        View.SetSize(2340, 1080);
        var picture = new SceneObject("bg");
        var widget = picture.Add<UIFill>();
        picture.Add<UIAdjustBgTexture>();
        GameLoop.Tick(0.02f);
        Assert.Equal((1386, 780), (widget.width, widget.height));
    }
}
