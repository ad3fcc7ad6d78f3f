using System.Numerics;
using Client.Tests.city;
using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed class FeastScreenTests : ActivityTest
{
    private const int LettersOfATip = 120;

    [Fact]
    public void ATableIsSetForItsPriceAndItsRedPacketOpened()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Jiuyan, 0, 0);
        Settle();
        var feast = Window<UIJiuyan>(FULLSCREENUI.UI_Jiuyan);
        Assert.Equal(["1,200", "100", "200"], feast.m_kLabCost.Select(static label => label.text));
        Assert.Equal(("0/10,000", ConstString.LanFormat("UI_Jiuyan_Left_Count", 5)),
            (feast.m_kLabValue.text, feast.m_kLabLeftCount.text));

        Tap("m_kBtnJiuyan[1]");
        Settle();
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal(("500/10,000", ConstString.LanFormat("UI_Jiuyan_Left_Count", 4)),
            (feast.m_kLabValue.text, feast.m_kLabLeftCount.text));
        Assert.Equal(ConstString.LanFormat("UI_Red_Pocket_Count", 0, 2), feast.m_kLabRedPacket.text);
        Assert.True(feast.m_kLabCoolDown.Owner.Active);
    }

    [Fact]
    public void ATapBesideTheRewardsClosesThemAlone()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Jiuyan, 0, 0);
        Settle();
        Tap("m_kBtnReward[1]");
        Settle();
        Assert.Null(UIFinger.Tap(Scenes.All<UIJiuyanReward>().Single().Transform.FindChild("Beside")!.Owner));
        Settle();
        Assert.Empty(Scenes.All<UIJiuyanReward>());
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_Jiuyan));
    }

    // A full gauge is paid out by letter, and what is left over stays in it.
    [Fact]
    public void TheGaugeFillsOverTwoDays()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Jiuyan, 0, 0);
        Settle();
        var feast = Window<UIJiuyan>(FULLSCREENUI.UI_Jiuyan);
        List<string> gauge = [];
        for (var table = 0; table < 9; table++)
        {
            Command(table == 5 ? "time 24" : "time 0 6");
            TapAndTake("m_kBtnJiuyan[2]", "m_confirmBtn");
            gauge.Add(feast.m_kLabValue.text);
        }

        Assert.Equal(["6,000/10,000", "7,200/10,000", "8,400/10,000", "9,600/10,000", "800/10,000"], gauge[4..]);
        Assert.Equal(0.08f, feast.m_kValueBar.value, 0.001f);
    }

    [Fact]
    public void TheClockOfAWarHangsBesideTheRedPacket()
    {
        Play("demo");
        Scenes.All<UIMain>().Single().m_eTeamState = ERoomState.ERS_TeamReady;
        Command("time 0 5");
        Assert.True(Within(5, static () => UIFinger.CanTap("m_kBtnPress") && UIFinger.CanTap("m_kBtnTeamTime")));
        foreach (var name in new[] { "m_kBtnPress", "m_kBtnTeamTime" })
        {
            var button = UIFinger.Find(name)!;
            var middle = UITouchCamera.main!.camera.WorldToScreen(button.Transform.Position).AsVector2();
            Assert.Same(button, UITouchCamera.main.Front(middle, out _));
        }
    }

    [Fact]
    public void TheRedPacketComesAtItsPlaceAlsoOnAWideScreen()
    {
        Play("demo");
        View.SetSize(1500, 640);
        Command("time 0 5");
        Assert.True(Within(5, static () => UIFinger.Find("m_kBtnPress") is not null));
        var packet = UIFinger.Find("m_kBtnPress")!.Transform;
        var first = packet.Position;
        Tick(2);
        Assert.Equal(first, packet.Position);
    }

    [Fact]
    public void AnOpenedRedPacketStaysAwayUntilTheNext()
    {
        Play("demo");
        Command("time 0 5");
        Manager.ShowUI(FULLSCREENUI.UI_Jiuyan, 0, 0);
        Settle();
        Tap("m_kBtnJiuyan[1]");
        Settle();
        Tap("m_confirmBtn");
        Settle();
        Manager.CloseUI(FULLSCREENUI.UI_Jiuyan);
        Assert.True(Within(5, static () => UIFinger.CanTap("m_kBtnPress")));
        Tap("m_kBtnPress");
        Assert.True(Within(5, static () => UIFinger.Find("m_kBtnPress") is null));

        // The way to another scene takes it from the screen.
        var game = Client.Game.Instance()!;
        var city = game.m_eCurScene;
        game.m_eCurScene = ELevel.LVL_Disconnection;
        Settle();
        game.m_eCurScene = city;
        Assert.False(Within(3, static () => UIFinger.Find("m_kBtnPress") is not null));

        Command("time 0 5");
        Settle();
        Command("time 0 5");
        Assert.True(Within(5, static () => UIFinger.Find("m_kBtnPress") is not null));
    }

    [Fact]
    public void TheRedPacketFloatsWhereverThePlayerIs()
    {
        Play("demo");
        Command("time 0 5");
        Assert.True(Within(5, static () => UIFinger.CanTap("m_kBtnPress")));

        // Invitations wait until a dialog is closed; the red packet doesn't hold them up.
        Assert.False(Manager.HasDialog());
        foreach (var window in new[] { FULLSCREENUI.UI_OpenServerRush_Panel, FULLSCREENUI.UI_ACTIVITY_BASE })
        {
            Manager.ShowUI(window, 0, 0);
            Settle();
            Assert.True(UIFinger.CanTap("m_kBtnPress"));
            Manager.CloseUI(window);
        }

        // The widest dialogs can still be closed by their button, even at its edge.
        foreach (var (window, name) in new[]
        {
            (FULLSCREENUI.UI_Guild_Activity, "UIGuildActivity.m_kBtnClose"), (FULLSCREENUI.UI_DEFEAT_GUIDE, "m_kClose"),
            (FULLSCREENUI.UI_ChangeTroop, "ClosePlans"),
        })
        {
            Manager.ShowUI(window, 0, 0);
            Settle();
            Assert.True(UIFinger.CanTap("m_kBtnPress"));
            var close = UIFinger.Find(name)!;
            var edge = UITouchCamera.main!.camera.WorldToScreen(close.Transform.Position).AsVector2() + new Vector2(15, -15);
            Assert.Same(close, UITouchCamera.main.Front(edge, out _));
            Tap(name);
            Settle();
            Assert.False(Manager.IsUIOpened(window));
        }

        // Over the news it is as small as over a window.
        Tap("m_kBtnAnn");
        Settle();
        Assert.True(UIFinger.Find("m_kBtnPress")!.Transform.LocalScale.X < 1);
        Tap("UIAnn.m_kBtnClose");

        Settle();
        var game = Client.Game.Instance()!;
        var city = game.m_eCurScene;
        game.m_eCurScene = ELevel.LVL_BattleField_0;
        Settle();
        Assert.True(UIFinger.CanTap("m_kBtnPress"));

        // Without a connection none can be opened.
        game.m_eCurScene = ELevel.LVL_Disconnection;
        Settle();
        Assert.False(UIFinger.CanTap("m_kBtnPress"));
        game.m_eCurScene = city;
        Settle();

        // A guide points at one thing: a player who opened the packet meanwhile would lose sight of that.
        game.GetGuide().Show(GUIDE_TYPE.GT_WEAPON, null);
        Assert.True(Within(5, static () => UIFinger.CanTap("m_kBtnMain")));
        Assert.False(UIFinger.CanTap("m_kBtnPress"));
        game.GetGuide().Close();
        Settle();
        Tap("m_kBtnPress");
        Settle();
        Assert.Contains(Texts(),
            static text => text.Contains(ConstString.Lan("UI_Red_Pocket_Not_Enough"), StringComparison.Ordinal));

        // The question's only button leads to the banquet. A tap beside it is the way to stay.
        Tap("m_kBoxCollider");
        Settle();
        Assert.False(Manager.IsConfirmAskUIOpen());
        Tap("m_kBtnPress");
        Settle();
        Tap("m_confirmBtn");
        Settle();

        // It makes room for the show of a new system, too.
        MessageHelper.Broadcast(MessageName.MN_TaskLevelOpen, (int)ELimitIndex.LI_Mail);
        Assert.True(Within(5, static () =>
            UIMain.IsOnGuideUI() && UIFinger.Find("m_kBtnPress")!.Transform.LocalScale.X < 1));
    }

    [Fact]
    public void EachCelebrationHasItsOwnHost()
    {
        Play("demo");
        Assert.Equal(["Character/Npc/npc1031", "Character/Npc/npc1032", "Character/Npc/npc1033"],
            CSVCelebratInfo.Instance().m_kItems.Values.Select(static feast => UIMainCityEvent.PictureOfHost(feast.nActivityId)));
    }

    [Fact]
    public void ABlessingIsWrittenAndThoseOfOthersAreAccepted()
    {
        Play("demo", bots: 40);
        Manager.ShowUI(FULLSCREENUI.UI_Main_City_Event, 1, 0);
        Settle();
        var screen = Window<UIMainCityEvent>(FULLSCREENUI.UI_Main_City_Event);
        Assert.Equal(["For Good Roads", "For Full Tables", "For Those Away"],
            screen.m_kListEntrance.Select(static entrance => entrance.m_kLabTitle.text));
        Tap("UIMainCityEventEntranceItem[1].m_kLabTitle");
        Settle();
        screen.m_kInput.value = "May the kettle sing.";
        Tap("m_kBtnSend");
        Settle();
        Tick(LettersOfATip, 0.1f);
        Assert.Contains(CSVCelebratInfo.Instance().GetItem(1)!.strFollowEventStr, Texts());

        // What it brought is shown first.
        Tap("m_kBtnClose");
        Settle();
        Tap("m_kBtnNext");
        Settle();
        Assert.Equal(6, Offered());
        DoubleClick("m_kBtnRefresh");
        Assert.Equal(6, Offered());
        Assert.Contains("2/3", screen.m_kLabFreeCount.text, StringComparison.Ordinal);
        Tap("UIMainCityEventAcceptBlessingItem[1].m_kBtnCtrl");
        Settle();
        Assert.Equal(ConstString.LanFormat("UI_Main_City_Event_Receive_Blessing_Count", "[73ff72]", 7, 8),
            screen.m_kLabAcceptCount.text);
        Assert.Equal(1, screen.m_kListBlessing.Count(static row => row.m_kSpriteAccept.Sprite == "Button04_Tex"));

        int Offered() => screen.m_kListBlessing.Where(static row => row.Owner.Active).Select(static row => row.m_kLabContent.text)
            .Distinct().Count(static text => text.Length > 0);
    }
}
