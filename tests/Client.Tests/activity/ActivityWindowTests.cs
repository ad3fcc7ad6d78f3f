using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed class ActivityWindowTests : ActivityTest
{
    private const int BigPurse = 130;
    private const int Souls = 1;

    private static UIActivity Activities => Window<UIActivity>(FULLSCREENUI.UI_ACTIVITY_BASE);

    private static List<UIActivityBannerItem> Tabs => Activities.m_kListBanner.FindAll(static tab => tab.Owner.Active);

    [Fact]
    public void TheBestActivityIsOpenFirstAndPaysItsStep()
    {
        Play("demo");
        Open(0);
        Assert.Equal(["7 Nights", "Long Road", "Open Hand", "Big Purse"], Tabs.Take(4).Select(static tab => tab.m_kLabName.text));
        Assert.Equal("All season", Tabs[0].m_kLabTime.text);
        Assert.True(Tabs[0].m_kObjSelect.Active && !Tabs[1].m_kObjSelect.Active);
        Assert.Equal("Days of play: 1", Activities.m_kPanelType1!.m_kLabTitle.text);
        var rows = Rows();
        Assert.Equal(7, rows.Count);
        Assert.Equal("Days of play: 1 ([73ff72]1[-])", rows[0].m_kLabDesc.text);
        Assert.Equal(["x30", "x3000"], rows[0].Owner.GetAllBelow<UIResIcon>().Select(static icon => icon.m_kLabResCount!.text));

        var diamonds = Held(ERewardType.RT_Money);
        TapAndTake("UICommonButton[0].m_kTexBg");
        Assert.Equal(diamonds + 30, Held(ERewardType.RT_Money));

        // What can be claimed comes first, and what is taken last.
        Assert.Equal("Days of play: 1 ([73ff72]1[-])", Rows()[^1].m_kLabDesc.text);
        Assert.True(Rows()[^1].m_kObjFinish.Active);
    }

    [Fact]
    public void OfAChoiceThePlayerTakesWhatHePicks()
    {
        Play("demo");
        Open(BigPurse);
        var panel = Activities.m_kPanelType2;
        Assert.Equal(("0 diamonds spent", "Spend 300 diamonds ([f64848]0[-]) (choose 1)", "Not reached"), (panel.m_kLabDesc.text, panel.m_kLabTitle.text, panel.m_kLabBtnContent.text));

        // 50, 100, 150 and 200 for orders.
        for (var row = 1; row <= 4; row++)
        {
            Game.GetNetMsgSender()!.Send(Wire.Numbers(row, 0, 1), ProtocolType.CS_REQ_SHOP_BUY);
            Tick(2, 0.02f);
        }

        Settle();
        Game.GetNetMsgSender()!.Send(Wire.Numbers(9, 0, 1), ProtocolType.CS_REQ_SHOP_BUY);
        Settle();
        CloseBoxes();
        Assert.Equal(("Choose 0/1", "Claims left: 2", "1"), (panel.m_kLabBtnContent.text, panel.m_kLabLeftReqRewardCount.text, panel.m_kSelectCountLab.text));

        Tap("m_kBtnReward");
        Settle();
        Assert.Contains(ConstString.Lan("UI_ActivityNotice02"), Sight.Labels().Select(static label => label.text));

        // The icon also tells what it is.
        Tap($"UIResIcon[{Souls}].m_kResIcon");
        Tap("m_kBtnClose");
        Settle();
        Assert.Equal("Claim", panel.m_kLabBtnContent.text);
        foreach (var (button, count) in new[] { ("m_kAddTenBt", "2"), ("m_kReduceOneBt", "1"), ("m_kAddOneBt", "2") })
        {
            Tap(button);
            Assert.Equal(count, panel.m_kSelectCountLab.text);
        }

        var souls = Held(ERewardType.RT_CardSoul);
        Tap("m_kBtnReward");
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal(souls + (2 * 8000), Held(ERewardType.RT_CardSoul));
        Assert.Equal("Not reached", panel.m_kLabBtnContent.text);
    }

    [Fact]
    public void EveryTabHasAPanelAndAnActivityWithAWindowLeadsThere()
    {
        Play("demo");
        Command("bags on");
        Open(0);
        Assert.Contains("Marathon", Tabs.Select(static tab => tab.m_strBannerName));
        foreach (var tab in Tabs)
        {
            tab.OnClick();
            Settle();
            var panels = new Component?[] { Activities.m_kPanelType1, Activities.m_kPanelType2, Activities.m_kPanelType3, Activities.m_kUIJigsawPanel, Activities.m_kUIAnswerPanel };
            Assert.Single(panels, static panel => panel != null && panel.Owner.ActiveInScene);
            Assert.Equal([tab], Tabs.Where(static other => other.m_kObjSelect.Active));
        }

        Tabs.Find(static tab => tab.m_strBannerName == "Twofold")!.OnClick();
        Settle();
        Tap("m_kBtnJoin");
        Settle();
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_SHOP));
    }

    private static List<UICommonRewardItem> Rows() =>
        [.. Activities.m_kPanelType1!.Owner.GetAllBelow<UICommonRewardItem>().Where(static row => row.Owner.Active)];

    private static void Open(int activity)
    {
        Manager.ShowUI(FULLSCREENUI.UI_ACTIVITY_BASE, activity, 0);
        Settle();
    }
}
