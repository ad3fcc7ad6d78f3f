using Client.Tests.city;
using Engine;
using Shared;
using Widgets;
using Xunit;
using static Shared.GUIDE_TYPE;

namespace Client.Tests.story;

public sealed class GuideTests : MainScreenTest
{
    /// <summary>The usual one, a large, a small and a very wide one.</summary>
    public static TheoryData<int, int> Screens => new() { { 1136, 640 }, { 1920, 1080 }, { 568, 320 }, { 2176, 640 } };

    private UIGuideManager Guide => Game.GetGuide();

    [Theory]
    [InlineData(GT_TECH, 2)]
    [InlineData(GT_RESTRAINT, 1)]
    [InlineData(GT_RES_PROD, 2)]
    [InlineData(GT_PLUNDER, 1)]
    [InlineData(GT_BUDUI2, 2)]
    [InlineData(GT_TrainingBookStore, 3)]
    [InlineData(GT_Training, 2)]
    public void AGuideEndsWithItsLastTapAndTheServerRemembers(GUIDE_TYPE guide, int taps)
    {
        Begin(guide);
        for (var i = 0; i < taps; i++)
        {
            Assert.Equal((int)guide, Guide.GetUIGuildType());
            Touch(Player.Transform.Position);
        }

        Tick(2);
        Assert.Equal((UIGuideManager.None, true), (Guide.GetUIGuildType(), PlayerData.Instance().IsGuideFinish(guide)));
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(2, false)]
    public void TheGuideToTechComesOnlyOnItsOwnPage(int page, bool isExplained)
    {
        Play(Beginner);
        Command("level 100");
        Manager.ShowUI(FULLSCREENUI.UI_TECH, page, 0);
        Tick(20);
        Assert.Equal(isExplained, Guide.m_bRunning);
    }

    [Fact]
    public void AGuideThatLosesItsScreenEndsUnreported()
    {
        Begin(GT_PLUNDER);
        var ends = 0;
        Guide.m_kFinishGuide += () => ends++;
        Scenes.Destroy(Guide.m_kGuide);
        Tick(3);
        Assert.Equal((1, false, false), (ends, Guide.m_bRunning, PlayerData.Instance().IsGuideFinish(GT_PLUNDER)));
    }

    [Fact]
    public void AGuideWaitsUntilAGiftHasBeenTaken()
    {
        Play(Beginner);
        Command("give 1 103 1");
        Guide.Show(GT_PLUNDER, null);
        Tick(100);
        Assert.False(Guide.m_bRunning);

        Tap("UIRewardBox.m_kBtnClose");
        Tick(20);
        Assert.True(Guide.m_bRunning);
    }

    [Fact]
    public void AGuideThatTakesTheTurnOfAWaitingOneBeginsOnce()
    {
        Play(Beginner);
        Command("give 1 103 1");
        Guide.Show(GT_PLUNDER, null);
        Tick(12);
        Guide.Show(GT_RES_PROD, null);
        Tap("UIRewardBox.m_kBtnClose");
        Assert.True(Within(5, () => Guide.m_bRunning));
        var shown = Guide.m_kGuide;
        Tick(20);
        Assert.Same(shown, Guide.m_kGuide);
    }

    [Theory]
    [MemberData(nameof(Screens))]
    public void TheTroopGuideRaisesASecondTroop(int width, int height)
    {
        View.SetSize(width, height);
        Begin(GT_BUDUI, "give 1 103 1");
        TapAll(((UIGuide_Budui)Guide.m_kGuideScript!).m_kGoList);
        Assert.Equal(103, SYSCardSystem.Instance().FindOneCard(SYSBuduiSystem.Instance().GetTroopGuid(1))?.GetCsvId());
        Assert.False(Guide.m_bRunning);
    }

    [Fact]
    public void TheTroopGuideWaitsForASecondGeneralAndTheMainScreen()
    {
        Play(Beginner);
        PlayerData.Instance().GetDataObject<velmorprotocol.SCDataGuide>(DataTypeIndex.DTI_Guide)!.nGuideData = 0;
        Tick(60);
        Assert.NotEqual((int)GT_BUDUI, Guide.GetUIGuildType());

        Command("give 1 103 1");
        Tick(60);
        Assert.Equal((int)GT_BUDUI, Guide.GetUIGuildType());

        // It points at the main screen, which is out of sight by the time the gift has been taken.
        Manager.ShowUI(FULLSCREENUI.UI_CARD_BROWSE, 0, 0);
        Tap("UIRewardBox.m_kBtnClose");
        Tick(60);
        Assert.False(Guide.m_bRunning);

        Manager.CloseUI(FULLSCREENUI.UI_CARD_BROWSE);
        Tick(60);
        Assert.True(Guide.m_bRunning);
    }

    [Theory]
    [InlineData(FULLSCREENUI.UI_ADVENTURE)]
    [InlineData(FULLSCREENUI.UI_DEFEAT_GUIDE)]
    public void TheWeaponGuideWaitsForEmptyHandsAndUntilNothingLiesOverIt(FULLSCREENUI window)
    {
        Play("demo");
        PlayerData.Instance().GetDataObject<velmorprotocol.SCDataGuide>(DataTypeIndex.DTI_Guide)!.nGuideData &= ~(1 << (int)GT_WEAPON);
        Tick(60);
        Assert.Equal(UIGuideManager.None, Guide.GetUIGuildType());

        Manager.ShowUI(window, 0, 0);
        SYSMagicWeapon.Instance().DequipWeapon(0);
        Tick(60);
        Assert.Equal(UIGuideManager.None, Guide.GetUIGuildType());

        Manager.CloseUI(window);
        Tick(60);
        Assert.Equal((int)GT_WEAPON, Guide.GetUIGuildType());
    }

    [Theory]
    [MemberData(nameof(Screens))]
    public void TheWeaponGuideArmsTheFirstCommander(int width, int height)
    {
        View.SetSize(width, height);
        Play("demo");
        Array.ForEach([0, 1, 2, 3, 4], static troop => SYSMagicWeapon.Instance().DequipWeapon(troop));
        Settle();
        Assert.Equal(0, SYSBuduiSystem.Instance().Troops[0].magicweaponguid);
        Lead(GT_WEAPON);
        var guide = Guide.m_kGuide!.Get<UIGuideWeapon>()!;

        // Beside the finger.
        Widgets.UITouchCamera.Select(Guide.m_kGuide);
        Assert.Equal(0, guide.m_nCurStep);
        TapAll([guide.m_kBtnMain, guide.m_kBtnIcon, guide.m_kBtnSet, guide.m_kBtnSelect]);
        Assert.NotEqual(0, SYSBuduiSystem.Instance().Troops[0].magicweaponguid);
        Assert.False(Guide.m_bRunning);
    }

    [Fact]
    public void NoticesFollowEachOther()
    {
        Play("demo");
        Array.ForEach(["One", "Two"],
            static line => SYSInfoSystem.Instance().AddGuideNotice("Character/Npc/head1021", "Qiao", line, ""));
        foreach (var line in new[] { "One", "Two", null })
        {
            Assert.Contains(Enumerable.Range(0, 80), _ =>
            {
                Tick();
                return Scenes.All<UIGuideNotice>().SingleOrDefault()?.m_kLabContent.text == line;
            });
        }
    }

    [Fact]
    public void ANoticeStandsBeforeAllThatTheWindowShows()
    {
        Play("demo");
        var window = Manager.ShowUI(FULLSCREENUI.UI_CARD_SHOP, 0, 0)!;
        Settle();
        SYSInfoSystem.Instance().AddGuideNotice("Character/Npc/head1003", "Feng", "Try your luck.", "");
        Tick(20);
        var notice = Scenes.All<UIGuideNotice>().Single().Owner.Get<UIDrawPanel>();
        Assert.All(window.GetAllBelow<UIDrawPanel>(), panel => Assert.True(UIDrawPanel.CompareRealDepth(notice, panel) > 0));
    }

    /// <summary>Even if the player opens a window in the middle of the sentence.</summary>
    [Fact]
    public void TheAdviserSpeaksOnceOfANewButton()
    {
        Play("demo");
        HaveSeenAllGuides();
        var list = $"ButtonsSeen{PlayerData.Instance().GetPlayerID()}";
        Until(() => Prefs.Has(list));
        Prefs.Set(list, Prefs.Text(list).Replace("Main_Guild", ""));

        Until(Speaks);
        Tick(10, 0.05f);
        Manager.ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);
        Tick(60, 0.05f);
        Assert.Equal((false, true), (Speaks(), Prefs.Text(list).Contains("Main_Guild")));
        Manager.CloseUI(FULLSCREENUI.UI_MAIL);
        Settle();

        Prefs.Set(list, Prefs.Text(list).Replace("Main_Guild", ""));
        Tap(nameof(UIMain.m_kBtnGuild));
        Assert.Contains("Main_Guild", Prefs.Text(list));

        static bool Speaks() => Scenes.All<UIGuideNotice>().Any(static notice =>
            notice.m_kLabContent.text == ConstString.Lan("New_Main_Guild"));

        static void Until(Func<bool> holds) => Assert.Contains(Enumerable.Range(0, 200), _ =>
        {
            Tick(1, 0.1f);
            return holds();
        });
    }

    [Fact]
    public void AScreensOwnGuideShowsOneButtonAfterTheOther()
    {
        Play(Beginner);
        var guide = new SceneObject("Guide").Add<UIPublicGuide>();
        guide.kList = [new("A", guide.Transform), new("B", guide.Transform)];
        guide.Init(GT_EquipmentUpgrade);
        guide.GoStep(guide.kList[0]);
        Assert.Equal([false, true], guide.kList.Select(static button => button.Active));
        guide.GoStep(guide.kList[1]);
        Tick(2);
        Assert.True(PlayerData.Instance().IsGuideFinish(GT_EquipmentUpgrade));
    }

    private static void TapAll(SceneObject[] steps)
    {
        foreach (var step in steps)
        {
            Assert.Null(UIFinger.Tap(step));
            Settle();
        }
    }

    private void Begin(GUIDE_TYPE guide, string? gift = null)
    {
        Play(Beginner);
        if (gift is not null)
        {
            Command(gift);
            Tick(100);
            Array.ForEach(Scenes.All<UIRewardBox>(), static box => Scenes.Destroy(box.Owner));
        }

        Lead(guide);
    }

    private void Lead(GUIDE_TYPE guide)
    {
        Screen.ResetBtnsPosition();
        Guide.Show(guide, null);
        Tick(20);
    }
}
