using Engine;
using Widgets;
using Xunit;

namespace Client.Tests.ui;

public sealed class GalleryTests : WindowTest
{
    /// <summary>Not everything that the tools do is a popup.</summary>
    private const string Tools = "Tools";

    public static TheoryData<string, string> Exhibits =>
        [.. UIGallery.Pages.Where(static page => page.Name != Tools)
            .SelectMany(static page => page.Exhibits.Select(exhibit => (page.Name, exhibit.Name)))];

    public GalleryTests()
    {
        UIGallery.Open();
        Tick(8);
    }

    [Fact]
    public void Every_page_fills_and_the_way_out_leads_to_the_main_screen()
    {
        var gallery = Scenes.All<UIGallery>().Single();
        foreach (var page in UIGallery.Pages)
        {
            Tap(page.Name);
            Tick(20);
            Assert.NotEmpty(gallery.m_kPage.GetAllBelow<BoxCollider>());
        }

        AssertNothingThrew();
        Tap("UITitle.m_kBtnClose");
        Assert.Equal((true, FULLSCREENUI.UI_MAIN), (gallery.IsDestroyed, Manager.GetStackTopUIType()));
    }

    [Fact]
    public void Every_tool_starts()
    {
        Errors.Expect("write job down", "read job down");
        foreach (var tool in GalleryExhibits.Tools)
        {
            tool.Open();
            Tick(3);
        }

        AssertNothingThrew();
    }

    [Theory]
    [MemberData(nameof(Exhibits))]
    public void A_popup_comes_in_front_of_the_window_that_opens_it(string page, string exhibit)
    {
        Errors.Expect("Missing Font"); // there are none here
        Tap(page);
        Tick(5);
        Tap(exhibit);
        Assert.True(Within(1, static () => UIDrawPanel.All[^1].Owner.GetAbove<UIGallery>() is null));
        Tick(5);
        AssertNothingThrew();
    }

    [Theory]
    [InlineData("Dialogs", "Rename")]
    [InlineData("Dialogs", "Choose a reward")]
    [InlineData("Tips", "Goods")]
    [InlineData("Tips", "Sources")]
    [InlineData("Tips", "Buy goods")]
    [InlineData("Notices", "Rewards won")]
    [InlineData("Windows", "Moves")]
    [InlineData("Notices", "Reward picture")]
    public void The_back_key_closes_a_popup_and_not_the_window_below(string page, string exhibit)
    {
        Tap(page);
        Tick(5);
        Tap(exhibit);
        Tick(5);
        Assert.True(UIBackKey.TapFront());
        Tick(5);
        Assert.True(UIFinger.CanTap(exhibit));
        Assert.False(UIBackKey.TapFront());
    }

    private void AssertNothingThrew() =>
        Assert.DoesNotContain(Logs, line => line.Contains("Exception:", StringComparison.Ordinal));
}
