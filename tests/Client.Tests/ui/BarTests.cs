using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.ui;

public sealed class BarTests : WindowTest
{
    private readonly List<int> _tapped = [];
    private readonly SceneObject _window;

    public BarTests()
    {
        _window = new SceneObject("window") { Layer = Layers.NewUI };
        _window.Add<UIScreenRoot>();
        _window.Add<UIDrawPanel>();
    }

    [Fact]
    public void Tabs_answer_their_keys_and_closed_ones_nothing()
    {
        var bar = Manager.AddAnchorLeftToPanel(_window)!;
        var tabs =
            new Dictionary<int, TabData> { [0] = Tab("Shop", true), [5] = Tab("Market", true), [7] = Tab("Closed", false) };
        bar.SetLeftTabData(tabs, _tapped.Add, 0);
        Tick(20, 0.05f);
        Assert.Null(UIFinger.Tap(bar.m_kGrid.Transform.Child(2).Owner));
        Tick(3, 0.02f);
        bar.ShowBtnTypeFormIndex(2);
        Assert.Equal([0, 5], _tapped);

        // A shorter table hides the tabs that it doesn't need.
        bar.SetLeftTabData(new Dictionary<int, TabData> { [3] = Tab("Only", true) }, _tapped.Add, 3);
        Assert.Single(_window.GetAllBelow<UIAnchorLeftItem>());

        var groups = new Dictionary<TabData, List<TabData>> { [Big(1)] = [Small(1, 0), Small(1, 1)], [Big(2)] = [Small(2, 0)] };
        var pairs = new List<(int, int)>();
        bar.SetLeftTabData(groups, (group, index) => pairs.Add((group, index)), 1, -1);
        Assert.Equal([(1, -1)], pairs);
        Assert.Equal(5, _window.GetAllBelow<UIAnchorLeftItem>().Length);

        static TabData Tab(string name, bool isOpen) => Manager.GetTabData(name, false, isOpen, 0, null);
        static TabData Big(int group) => new() { m_nIsBig = true, m_bOpen = true, m_nBigIndex = group, m_nIndex = -1 };
        static TabData Small(int group, int index) => new() { m_bOpen = true, m_nBigIndex = group, m_nIndex = index };
    }

    [Fact]
    public void Above_the_highest_title_nothing_is_left_to_reach()
    {
        var highest = CSVZhanliLevel.Instance().m_kItems.Values.Max(static row => row.nZhanliLimit);
        Receive(ProtocolType.SC_RESERVED_ASSET, new ReservedDataAsset { Int32Data = [highest + 1] });
        var title = Manager.AddTitleToPanel(_window, default, default, default, false)!;
        Tick(2);
        Assert.Equal(("", title.m_kTexZhanliBg.width), (title.m_kLabNextForce.text, title.m_kTexZhanliFg.width));
    }

    [Fact]
    public void A_tab_that_is_chosen_from_elsewhere_is_in_view()
    {
        var bar = Manager.AddAnchorLeftToPanel(_window)!;
        bar.SetLeftTabData(Enumerable.Range(0, 18).ToDictionary(static place => place,
            static place => Manager.GetTabData($"Tab {place}", false, true, 0, null)), null, 17);
        Tick(20, 0.05f);
        Assert.Null(UIFinger.WhyNot(_window.GetAllBelow<UIAnchorLeftItem>()[17].Owner));
    }

    [Fact]
    public void Tabs_with_icons_are_smaller_and_begin_at_the_same_edge()
    {
        Assert.Equal(LeftOf(Manager.GetTabData("Shop", false, true, 0, null)),
            LeftOf(Manager.GetTabIconData("icon_country01_tex", "icon_select01_tex", true)), 0.01);

        float LeftOf(TabData tab)
        {
            var bar = Manager.AddAnchorLeftToPanel(_window)!;
            bar.SetLeftTabData(new Dictionary<int, TabData> { [0] = tab }, null, 0);
            Tick(20, 0.05f);
            return bar.Owner.GetBelow<UIAnchorLeftItem>()!.m_kSpriteBg.CornersInWorld.Min(static corner => corner.X);
        }
    }

    [Fact]
    public void The_chosen_tab_of_a_frame_looks_chosen()
    {
        var frame = Manager.AddCommonWindow1ToPanel(Manager.ShowUI(FULLSCREENUI.UI_MAIN, 0, 0), "", _tapped.Add, null,
            ECommonWindowSize.EWS_Small_One)!;
        frame.SetCommonDataForLua(["First", "Second"], null, null, null, null);
        frame.SetChoiceBanner(1);
        var faces = frame.Owner.GetAllBelow<UICommoneWindow1Item>().Select(tab => (tab.m_kLabTitle.text, tab.m_kSpriteBg.Sprite))
            .Order();
        Assert.Equal([("First", "Button_Page03_Tex"), ("Second", "Button_Page04_Tex")], faces);
        Assert.Equal(1, _tapped[^1]);
    }

    [Fact]
    public void Tabs_below_the_screen_are_reached_by_scrolling()
    {
        var bar = Manager.AddAnchorLeftToPanel(_window)!;
        bar.SetLeftTabDataForLua([.. Enumerable.Repeat("Tab", 12)], _tapped.Add, 0, "");
        Tick(20, 0.05f);
        var tabs = bar.Owner.GetAllBelow<UIAnchorLeftItem>();
        var last = tabs[^1].Owner;
        Assert.Null(UIFinger.WhyNot(tabs[7].Owner));
        Assert.NotNull(UIFinger.WhyNot(last));

        bar.Owner.GetBelow<UIScrollArea>()!.ResetPositionToBottom();
        Tick(2, 0.02f);
        Assert.Null(UIFinger.Tap(last));
        Tick(3, 0.02f);
        Assert.Equal([0, 11], _tapped);
    }

    [Theory]
    [InlineData(EActivityrRewardState.EABT_Enable, "Claim", 1)]
    [InlineData(EActivityrRewardState.EABT_Disable, "Not yet", 1)]
    [InlineData(EActivityrRewardState.EABT_Finish, "Done", 0)]
    public void A_button_says_its_state_and_answers_until_it_is_done(EActivityrRewardState state, string text, int answers)
    {
        var button = Manager.GetCommonButton(_window)!;
        button.SetStaticData(EButtonBgType.EBBT_NormalYellow, () => _tapped.Add(0), "", "", "", false, false);
        button.SetActivityRewardType(state);
        Tap("UICommonButton.m_kLabContent");
        Assert.Equal((text, answers), (button.m_kLabContent.text, _tapped.Count));
    }

    [Fact]
    public void The_title_bar_closes_up_its_counters_and_offers_more_only_where_it_can_be_had()
    {
        var title = Manager.AddTitleToPanel(_window, Shared.ERewardType.RT_None, Shared.ERewardType.RT_Money,
            Shared.ERewardType.RT_ChallengeCount, false)!;
        Assert.Equal([true, false], Pluses());

        Manager.ShowUI(FULLSCREENUI.UI_SHOP, 0, 0);
        title.SetTitleTypeForLua(0, 0, 0, 0, false, false, 0, 0, 0, false);
        Assert.Equal([false, true, true], Pluses());

        title.SetLockedBuyRes(true);
        Assert.Equal([false, false, false], Pluses());

        // The wall still covers the screen when a page moves the bar's parts aside.
        Tick(2, 0.02f);
        title.SetTitleTypeForLua(0, 0, 0, 0, true, true, 0, 0, 0, false);
        Assert.Equal(0, title.m_kTexBg.Transform.LocalPosition.X);

        bool[] Pluses() => Array.ConvertAll(_window.GetAllBelow<UIResItem>(), static counter => counter.m_kBtnAdd.Active);
    }
}
