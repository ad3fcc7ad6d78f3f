using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.FULLSCREENUI;

namespace Client.Tests.ui;

public sealed class WindowManagerTests : WindowTest
{
    private readonly List<FULLSCREENUI> _onTop = [];

    public WindowManagerTests() => MessageHelper.AddListener<FULLSCREENUI>(MessageName.MN_CurrentFullscreenUIChanged, _onTop.Add);

    [Fact]
    public void Every_window_opens_and_one_still_to_come_has_its_name_and_three_ways_back()
    {
        // Opened bare, the result of a draw has nothing to show.
        Errors.Expect("border resdata is null");
        Errors.Expect("can't find help, id = 0");
        Errors.Expect("jiuyan activity is null!!!!");
        Errors.Expect("rune does not exist! Guid: 0");
        Errors.Expect("没有对应战器--0");
        // Lists that come by web have nobody to ask here.
        Errors.Expect("http request fail");
        var texts = Workshop.TextSources.Read().ToDictionary(static line => line.Key, static line => line.Texts);
        Action[] waysBack = [static () => Tap("m_kBtnBack"), static () => Tap("UITitle.m_kBtnClose"), static () =>
            Manager.GetTopUI()!.SendDown("OnReturn")];
        var coming = Workshop.WindowStandIns.Missing.Select(static window => window.Key).ToList();
        foreach (var (i, window) in WindowTable.Layouts().Keys.Index())
        {
            var opened = Manager.ShowUI(window, 0, 0);
            Assert.NotNull(opened);
            Tick(4);

            // There is no server here that would answer what windows ask for.
            SYSMsgWaitSystem.Instance().DestroyOpenedBaffle();
            Tick(1);
            if (coming.Contains(window))
            {
                var title = texts[UIComingWindow.TitleKey(window)];
                Assert.Equal(title["en"], opened.GetBelow<UITitle>()!.m_kLabTitleName.text);
                Assert.Matches(@"^\p{IsCJKUnifiedIdeographs}+$", title["zh_CN"]);
                waysBack[i % waysBack.Length]();
            }
            else
            {
                Manager.CloseUI(window);
            }

            if (window == UI_Player_Return_Panel)
            {
                // It makes way for this one.
                Manager.CloseUI(UI_PLAYER_RETURN);
            }

            Assert.Equal((window, UI_NONE), (window, Manager.GetStackTopUIType()));
        }

        Assert.Equal(200, WindowTable.Layouts().Keys.Count(static window => window < UI_Count));
        Assert.DoesNotContain(Logs, line => line.StartsWith("Show ui error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_window_hides_the_one_below_and_brings_it_back()
    {
        var main = Manager.ShowUI(UI_MAIN, 0, 0)!;
        var mail = Manager.ShowUI(UI_MAIL, 0, 0)!;
        Assert.Equal((false, true, mail), (main.Active, mail.Active, Manager.GetTopUI()));

        var chat = Manager.ShowUI(UI_CHAT, false, 0, 0, null, null)!;
        Assert.True(mail.Active);
        Assert.Equal(Manager.GetDepth(mail) + 1, Manager.GetDepth(chat));

        // An open window comes to the front as it is, with its new parameters.
        Assert.Same(mail, Manager.ShowUI(UI_MAIL, false, 3, 4, "a", "b"));
        var given = mail.Get<UIScriptBase>()!;
        Assert.Equal((3, 4, "a", "b"), (given.m_nParam1, given.m_nParam2, given.m_strParam1, given.m_strParam2));

        Manager.CloseUI(UI_MAIL);
        Assert.True(main.Active);
        Manager.ShowUI(UI_MAIL, 0, 0);
        Manager.CloseUI(UI_MAIL, false);
        Manager.CloseUI(UI_CHAT, false);
        Assert.False(main.Active);
        Assert.Equal([UI_MAIN, UI_MAIL, UI_CHAT, UI_MAIL, UI_CHAT, UI_MAIL], _onTop);
        Assert.Null(Manager.GetTopUI());
    }

    [Fact]
    public void What_opens_out_of_a_popup_covers_the_page_below_too_and_brings_both_back()
    {
        var hub = Manager.ShowUI(UI_Play_Daily, 0, 0)!;
        var popup = Manager.ShowUI(UI_MAIL, false, 0, 0, null, null)!;
        Manager.ShowUI(UI_SHOP, 0, 0);
        Assert.Equal((false, false), (hub.Active, popup.Active));
        Manager.CloseUI(UI_SHOP);
        Assert.Equal((true, true), (hub.Active, popup.Active));

        // The maps of the dispatch stay, and what opens lies over them.
        Manager.ClearUI();
        var maps = Manager.ShowUI(UI_Dispatch, 0, 0)!;
        var shop = Manager.ShowUI(UI_SHOP, 0, 0)!;
        Assert.True(maps.Active);
        Assert.True(Manager.GetDepth(shop) > Manager.GetDepth(maps));

        // So it does over a page that only its caller knows.
        Manager.ClearUI();
        var card = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_LevelInfo_Prefab", true, false);
        Assert.True(Manager.GetDepth(Manager.ShowUI(UI_SHOP, 0, 0)) > Manager.GetDepth(card));
    }

    [Fact]
    public void A_way_opens_its_window_for_whoever_has_the_power_that_it_asks_for()
    {
        const int Challenges = 7, WorldBoss = 23;
        Manager.JumpToNewUI(Challenges);
        Assert.Equal(UI_BOSS_CHALLENGE, Manager.GetStackTopUIType());
        Manager.CloseUI(UI_BOSS_CHALLENGE);
        Manager.JumpToNewUI(WorldBoss);
        Assert.Equal(UI_NONE, Manager.GetStackTopUIType());
    }

    [Fact]
    public void A_popup_that_went_with_its_scene_can_be_opened_again()
    {
        Scenes.Destroy(Manager.ShowFriendList());
        Tick(2);
        Assert.NotNull(Manager.ShowFriendList());
        Assert.Null(Manager.ShowFriendList());
    }

    [Fact]
    public void A_window_that_does_not_exist_opens_nothing()
    {
        Errors.Expect("UI_Card_JueXing");
        Assert.Null(Manager.ShowUI(UI_Card_JueXing, 0, 0));
        Assert.Contains(Logs, line => line.StartsWith("Show ui error: ", StringComparison.Ordinal));
        Assert.Null(Manager.GetStackTopUIObj());
        Manager.CloseUI(UI_Card_JueXing);
        Assert.Contains("UI: UI_Card_JueXing is null, can not destroy", Logs);
        Assert.Equal(UI_NONE, Manager.GetStackTopUIType());
    }

    [Fact]
    public void The_window_before_a_battle_is_noted_and_forgotten_when_it_opens_again()
    {
        Manager.ShowUI(UI_MAIN, 0, 0);
        Manager.SetLastShowUI();
        Assert.Equal(UI_MAIN, Manager.m_kLastShowUI);

        // The war situation isn't reopened, and the mail wasn't opened from the main screen.
        foreach (var window in new[] { UI_CARD_SHOP, UI_WarSituation, UI_MAIL })
        {
            Manager.ShowUI(window, 0, 0);
        }

        Manager.SetLastShowUI();
        Manager.SetLastUIParams(7);
        Manager.ClearUI();
        Assert.Equal((UI_CARD_SHOP, UI_NONE), (Manager.m_kLastShowUI, Manager.GetStackTopUIType()));

        Manager.ShowUI(UI_CARD_SHOP, Manager.m_nLasUIParam1, 0);
        Assert.Equal((UI_MAIN, 0), (Manager.m_kLastShowUI, Manager.m_nLasUIParam1));
    }

    [Fact]
    public void The_runes_stay_seen_behind_their_help_when_a_rune_is_worked_on_further_below()
    {
        Errors.Expect("rune does not exist! Guid: 0");
        foreach (var window in new[] { UI_MAIN, UI_Rune_System, UI_RuneOperation, UI_RuneLevel, UI_Rune_System })
        {
            Manager.ShowUI(window, 0, 0);
        }

        Manager.ShowUI(UI_HELP, false, 64, 0, null, null);
        Manager.CloseUI(UI_HELP, false);
        Assert.True(Manager.IsUIOpen(UI_Rune_System, true));
    }

    [Fact]
    public void A_window_comes_back_with_its_own_parameter_and_not_with_that_of_another()
    {
        foreach (var window in new[] { UI_MAIN, UI_TUITU })
        {
            Manager.ShowUI(window, 0, 0);
        }

        Manager.SetLastUIParams(2);
        Manager.CloseUI(UI_TUITU);
        Manager.ShowUI(UI_BUDUI, 0, 0);
        Manager.SetLastShowUI();
        Assert.Equal((UI_BUDUI, 0), (Manager.m_kLastShowUI, Manager.m_nLasUIParam1));
    }

    [Fact]
    public void The_city_is_drawn_only_where_it_shows()
    {
        var city = new SceneObject("City") { Tag = "MainCamera" }.Add<Camera>();
        (FULLSCREENUI Window, bool Drawn)[] steps =
            [(UI_MAIN, true), (UI_CARD_SHOP, false), (UI_MAIL, true), (UI_DailySign, true), (UI_SHOP, false)];
        foreach (var (window, drawn) in steps)
        {
            Manager.ShowUI(window, 0, 0);
            Assert.Equal((drawn, drawn), (city.Enabled, GameLoop.CalmSeconds == 0));
        }
    }

    [Fact]
    public void Popups_that_come_back_from_under_a_page_stand_before_the_city_again()
    {
        var city = new SceneObject("City") { Tag = "MainCamera" }.Add<Camera>();
        Manager.ShowUI(UI_MAIN, 0, 0);
        Manager.ShowUI(UI_CHAT, false, 0, 0, null, null);
        Manager.ShowUI(UI_BuyPluralGoods, false, 0, 0, null, null);
        Manager.ShowUI(UI_SHOP, 0, 0);
        Assert.False(city.Enabled);
        Manager.CloseUI(UI_SHOP);
        Assert.True(city.Enabled);
    }

    [Fact]
    public void A_popup_that_greets_the_return_to_the_main_screen_stands_before_the_city()
    {
        var city = new SceneObject("City") { Tag = "MainCamera" }.Add<Camera>();
        Manager.ShowUI(UI_MAIN, 0, 0);
        Manager.ShowUI(UI_SHOP, 0, 0);
        MessageHelper.AddListener<FULLSCREENUI>(MessageName.MN_CurrentFullscreenUIChanged,
            static top => _ = top == UI_MAIN ? Manager.ShowUI(UI_MAIL, 0, 0) : null);
        Manager.CloseUI(UI_SHOP);
        Assert.Equal((UI_MAIL, true), (Manager.GetStackTopUIType(), city.Enabled));
    }

    [Fact]
    public void Opened_and_closed_a_thousand_times_a_window_leaves_nothing_behind()
    {
        Manager.ShowUI(UI_MAIN, 0, 0);
        OpenAndClose(2);
        var objects = Scenes.All<Component>().Length;
        OpenAndClose(1000);

        // The main screen's own passing things may have ended meanwhile.
        Assert.InRange(Scenes.All<Component>().Length, 1, objects);

        static void OpenAndClose(int times)
        {
            for (; times > 0; times--)
            {
                Manager.ShowUI(UI_HELP, false, 1, 0, null, null);
                Tick(1, 0.02f);
                Manager.CloseUI(UI_HELP);
                Tick(1, 0.02f);
            }
        }
    }
}
