using System.Text.RegularExpressions;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed partial class ActivityWindowTests : ActivityTest
{
    private const int Nights = 101, BigPurse = 130, Marathon = 145, Invitation = 153;
    private const int Souls = 1;

    private static UIActivity Activities => Window<UIActivity>(FULLSCREENUI.UI_ACTIVITY_BASE);

    private static List<UIActivityBannerItem> Tabs => Activities.m_kListBanner.FindAll(static tab => tab.Owner.Active);

    [Fact]
    public void TheBestActivityIsOpenFirstAndPaysItsStep()
    {
        Play("demo");
        Open(0);
        Assert.Equal(["7 Nights", "Long Road", "Open Hand", "Big Purse"], Tabs.Take(4).Select(static tab => tab.m_kLabName.text));
        Assert.Equal("27 days left", Tabs[0].m_kLabTime.text);
        Assert.True(Tabs[0].m_kObjSelect.Active && !Tabs[1].m_kObjSelect.Active);
        Assert.Equal("Days of play: 1", Activities.m_kPanelType1!.m_kLabTitle.text);
        var rows = Rows();
        Assert.Equal(7, rows.Count);
        Assert.Equal("Days of play: 1 ([73ff72]1[-]/1)", rows[0].m_kLabDesc.text);
        Assert.Equal(["x30", "x20"], rows[0].Owner.GetAllBelow<UIResIcon>().Select(static icon => icon.m_kLabResCount!.text));

        var diamonds = Held(ERewardType.RT_Money);
        TapAndTake("UICommonButton[0].m_kTexBg");
        Assert.Equal(diamonds + 30, Held(ERewardType.RT_Money));

        // What can be claimed comes first, and what is taken last.
        Assert.Equal("Days of play: 1 ([73ff72]1[-]/1)", Rows()[^1].m_kLabDesc.text);
        Assert.True(Rows()[^1].m_kObjFinish.Active);
    }

    // The banner's words, then each row with what it brings.
    [Theory]
    [InlineData(
        102, "Furthest level: Chapter 8 Level 11",
        "Win Chapter 1 Level 12 (1/1): x100 x1, Claim",
        "Win Chapter 2 Level 12 (1/1): x200 x1, Claim",
        "Win Chapter 3 Level 12 (1/1): x300 x1, Claim",
        "Win Chapter 4 Level 12 (1/1): x300 x2, Claim",
        "Win Chapter 5 Level 12 (1/1): x300 x2, Claim",
        "Win Chapter 6 Level 12 (1/1): x300 x1, Claim",
        "Win Chapter 7 Level 12 (1/1): x300 x2, Claim",
        "Win Chapter 8 Level 12 (0/1): x300 x2, Not yet",
        "Win Chapter 9 Level 12 (0/1): x300 x1, Not yet",
        "Win Chapter 10 Level 12 (0/1): x300 x2, Not yet",
        "Win Chapter 11 Level 12 (0/1): x300 x2, Not yet",
        "Win Chapter 12 Level 12 (0/1): x300 x1, Not yet")]
    [InlineData(
        133, "10 points (win, draw, train, spend diamonds)",
        "Earn 20 points (10/20): x3000, Not yet", "Earn 60 points (10/60): x5000 x20, Not yet", "Earn 150 points (10/150): x8000 x1, Not yet",
        "Earn 300 points (10/300): x100 x2, Not yet", "Earn 600 points (10/600): x200 x1, Not yet")]
    [InlineData(
        146, "My invite code: 70H",
        "Invite friends who reach Soldier III (1/1): x5000 x1, Claim", "Invite friends who reach Soldier VIII (2/2): x10000 x2, Claim",
        "Invite friends who reach Captain III (4/4): x200 x1, Claim", "Invite friends who reach Captain VII (5/8): x400 x2, Not yet")]
    public void APageSaysWhatIsAskedAndWhatItBrings(int activity, string banner, params string[] rows)
    {
        Play("demo", 40);
        Open(activity);
        Assert.Equal(banner, Activities.m_kPanelType1!.m_kLabTitle.text);
        Assert.Equal(rows, Rows().Select(Line));
    }

    [Fact]
    public void APictureSaysWhatToDo()
    {
        Play("demo");
        Open(0);
        var page = Activities.m_kPanelType3;
        List<string> silent = [];
        foreach (var tab in Tabs)
        {
            Activities.ShowPanel(tab.m_nActivityId, true);
            Tick(2);
            UILabel[] texts = [page.m_kLabAbout, page.m_kLabExDes01, page.m_kLabInfoText];
            if (page.Owner.ActiveInScene
                && !Array.Exists(texts, static text => text.Owner.ActiveInScene && text.text.Length > 0))
            {
                silent.Add(tab.m_kLabName.text);
            }
        }

        Assert.Empty(silent);
    }

    [Fact]
    public void WhereNothingCanBeSharedNoInvitationIsOffered()
    {
        Play("demo");
        Open(0);
        Assert.True(SYSActivitySystem.Instance().IsActivtiyOpen(Invitation));
        Assert.DoesNotContain(Tabs, static tab => tab.m_nActivityId == Invitation);
    }

    [Fact]
    public void GuestsAreDoneWhenNoneIsMissing()
    {
        Play("demo");
        var guests = CSVActivity.Instance().m_kItems.Values
            .Single(static row => row.nType == (int)EActivityType.EAT_FriendInvite).id;
        var invited = (InviteAesst)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_InviteInfo)!;
        int[] needed = [.. CSVInviteConfig.Instance().m_kItems.Values.Select(static row => row.nNeedCount)];
        invited.iInviteState = [.. needed[..^1], 0];
        Assert.True(SYSActivitySystem.Instance().IsActivityHasRewward(guests));
        Assert.False(SYSActivitySystem.Instance().IsActivityFinish(guests));
        invited.iInviteState = [.. needed];
        Assert.True(SYSActivitySystem.Instance().IsActivityFinish(guests));
    }

    [Fact]
    public void SevenNightsArePlayedToTheLast()
    {
        Play("demo");
        Open(Nights);
        for (var night = 1; night <= 7; night++)
        {
            Assert.Equal(1, ClaimAll(Nights));
            Command("time 24");
            Settle();
        }

        Assert.All(Rows(), static row => Assert.True(row.m_kObjFinish.Active));
        Assert.Equal("Done", Tabs.Find(static tab => tab.m_nActivityId == Nights)!.m_kLabTime.text);
    }

    [Fact]
    public void TheMarathonIsRunToItsLastSurprise()
    {
        Play("demo");
        Command("bags on");
        Open(Marathon);
        for (var day = 1; day <= 7; day++)
        {
            Command("pay 3");
            CloseBoxes();
            Assert.Equal(day == 7 ? 3 : 2, ClaimAll(Marathon));
            Command("time 24");
            Settle();
        }

        Assert.Equal(["Daily surprise"],
            Rows().Where(static row => !row.m_kObjFinish.Active).Select(static row => row.m_kLabDesc.text));
    }

    [Fact]
    public void OfAChoiceThePlayerTakesWhatHePicks()
    {
        Play("demo");
        Open(BigPurse);
        var panel = Activities.m_kPanelType2;
        Assert.Equal(("0 diamonds spent", "Spend 300 diamonds ([f64848]0[-]/300) (choose 1)", "Not reached"),
            (panel.m_kLabDesc.text, panel.m_kLabTitle.text, panel.m_kLabBtnContent.text));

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
        Assert.Equal(("Choose 0/1", "Claims left: 2", "1"),
            (panel.m_kLabBtnContent.text, panel.m_kLabLeftReqRewardCount.text, panel.m_kSelectCountLab.text));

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
        Assert.Contains(Texts(), static text => text.Contains("Claim General Souls x16,000?", StringComparison.Ordinal));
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
        OpenEachTab();
        Tabs.Find(static tab => tab.m_strBannerName == "Twofold")!.OnClick();
        Settle();
        Assert.Equal(("All season", "Buy diamonds: the first purchase comes back whole."),
            (Activities.m_kPanelType3.m_kLabExTime.text, Activities.m_kPanelType3.m_kLabExDes01.text));
        Tap("m_kBtnExJoin");
        Settle();
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_SHOP));
    }

    [Fact]
    public void AnyActivityMayBeginAnewEveryFewDays()
    {
        Play("demo");
        Command("bags on");
        foreach (var row in CSVActivity.Instance().m_kItems.Values)
        {
            (row.strOpenTime, row.strDefaultTimeDes) = ("2_14", "");
        }

        Open(0);
        OpenEachTab();
    }

    private static void OpenEachTab()
    {
        foreach (var tab in Tabs)
        {
            tab.OnClick();
            Settle();
            var panels = new Component?[]
            {
                Activities.m_kPanelType1, Activities.m_kPanelType2, Activities.m_kPanelType3,
                Activities.m_kUIJigsawPanel, Activities.m_kUIAnswerPanel,
            };
            Assert.Single(panels, static panel => panel != null && panel.Owner.ActiveInScene);
            Assert.Equal([tab], Tabs.Where(static other => other.m_kObjSelect.Active));
        }
    }

    private static List<UICommonRewardItem> Rows() =>
        [.. Activities.m_kPanelType1!.Owner.GetAllBelow<UICommonRewardItem>().Where(static row => row.Owner.Active)];

    private static string Line(UICommonRewardItem row)
    {
        var goods = row.Owner.GetAllBelow<UIResIcon>().Where(static icon => icon.Owner.Active)
            .Select(static icon => icon.m_kLabResCount!.text);
        return $"{Colour().Replace(row.m_kLabDesc.text, "")}: {string.Join(' ', goods)}, {row.Owner.GetBelow<UICommonButton>()!.m_kLabContent.text}";
    }

    [GeneratedRegex(@"\[[0-9a-f]{6}\]|\[-\]")]
    private static partial Regex Colour();

    /// <summary>What can be claimed stands first.</summary>
    private static int ClaimAll(int activity)
    {
        var claimed = 0;
        for (; SYSActivitySystem.Instance().IsActivityHasRewward(activity); claimed++)
        {
            TapAndTake("UICommonButton[0].m_kTexBg");
        }

        return claimed;
    }

    private static void Open(int activity)
    {
        Manager.ShowUI(FULLSCREENUI.UI_ACTIVITY_BASE, activity, 0);
        Settle();
    }
}
