using System.Numerics;
using Engine;
using Xunit;

namespace Widgets.Tests;

public class ReachTests : WidgetTest
{
    [Theory]
    [InlineData(3, 0, null)]
    [InlineData(1, 0, "lies under what was there")]
    [InlineData(3, 900, "lies outside the screen")]
    public void A_window_that_comes_lies_above_the_others_and_on_the_screen(int depth, float x, string? fault)
    {
        MakeButton(Window(2), "before", 0, 0);
        ReachWatch watch = new();
        Tick();
        watch.Look();

        MakeButton(Window(depth), "after", x, 0);
        Tick();
        Assert.Empty(watch.Look());
        Tick(60);
        Assert.Empty(watch.Look());
        Tick(300);
        Assert.Equal(fault is null ? [] : [true], watch.Look().Select(found => found.Contains(fault!, StringComparison.Ordinal)));
        Assert.Empty(watch.Look());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_page_comes_back_below_what_lay_over_it_before_and_below_nothing_else(bool lay_over_it)
    {
        var (page, popup) = (Window(1), Window(2));
        MakeButton(page, "page", 0, 0);
        MakeButton(popup, "popup", 0, 0);
        popup.SetActive(lay_over_it);
        ReachWatch watch = new();
        Look();

        page.SetActive(false);
        popup.SetActive(true);
        Look();

        page.SetActive(true);
        Look();
        Tick(300);
        Assert.Equal(lay_over_it, watch.Look().Count == 0);

        void Look()
        {
            Tick();
            watch.Look();
        }
    }

    private static SceneObject Window(int depth)
    {
        SceneObject window = new($"Window{depth}") { Layer = Layers.NewUI };
        window.Add<UIScreenRoot>();
        window.Add<UIDrawPanel>().depth = depth;
        return window;
    }
}
