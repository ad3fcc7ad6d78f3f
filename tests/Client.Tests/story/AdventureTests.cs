using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Xunit;

namespace Client.Tests.story;

public sealed class AdventureTests : MainScreenTest
{
    private const int Letter = 1;
    private const int Fair = 3;
    private const int Unknown = 999;

    private static UIAdventure Shown => Window<UIAdventure>(FULLSCREENUI.UI_ADVENTURE);

    [Fact]
    public void ABigAdventureTurnsItsLanternForEveryPrize()
    {
        Play("demo");
        Meet(Fair, 1, 2, 3);
        Assert.Equal("The Ferry Fair", Shown.m_kMsg.m_kTitle.text);
        TapOn(2);

        List<string> results = [];
        for (var prize = 0; prize < 3; prize++)
        {
            TapOn(2);
            results.Add(Shown.m_kBig.m_kBottomText.text);
            TapOn(1);
        }

        Assert.Matches("^Congratulations! (?!Demo).+ wins the Dry Boot$", results[0]);
        Assert.Equal(["Not today. The next one is due.", "Congratulations! Demo wins the Half Jar"], results[1..]);
        TapOn(1);
        Assert.Contains("Silver", Shown.m_kReward.m_kRewardText.text);
        TapOn(1);
        Assert.EndsWith("Of the prizes, 1 went to you. 1 came close.", Shown.m_kMsg.m_kMsg.text);
        TapOn(1);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_ADVENTURE));
    }

    [Fact]
    public void AdventuresWaitForTheMainScreenAndTheNewestComesFirst()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0);
        Array.ForEach([Fair, Letter, Unknown], static id => Meet(id, 3));
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_ADVENTURE));

        Manager.CloseUI(FULLSCREENUI.UI_BUDUI);
        Settle();
        TapOn(1);
        Assert.Equal(("Demo, a word.", "The Miller"), (Shown.m_kSmall.m_kTitle.text, Shown.m_kSmall.m_kSenderName.text));
        TapOn(1);
        Assert.Equal(Fair, Shown.Row.id);
    }

    [Fact]
    public void BannersComeOverTheLetter()
    {
        Play("demo");
        Meet(Letter, 3);
        var hub = SYSInfoSystem.Instance();
        hub.AddUIRewardNotice("A gift", "", 0);
        hub.AddNoticeText((int)ERewardSourceType.RST_Normal, "You can now lead 4 troops");
        Assert.True(Within(3, () => Manager.IsRewardUIOpen() && hub.ShowsNotice));
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_ADVENTURE));
    }

    [Fact]
    public void ANewGeneralBringsHisAdventure()
    {
        Play(Beginner);
        Command("give 1 102 1");
        Settle();
        Assert.Equal("A Note on a Roof Tile", Shown.m_kMsg.m_kTitle.text);
    }

    [Fact]
    public void AnEventIsTypedOutAndThenOffersItsChoices()
    {
        Play("demo");
        var window = Manager.ShowUI(FULLSCREENUI.UI_Event, 0, 0)!.Get<UIEvent>()!;
        window.SetAdventureInfo(1);
        var (page, choices) = (window.m_kPanelPic, window.Owner.GetBelow<UIAdventureEventChoose>(true)!);
        page.OnClick();
        Assert.True(Within(2, () => page.m_kLabDes is { Owner.Active: true, text: not "" }));

        page.OnClick();
        Assert.Equal(("It drifts by with a lamp still lit.", false), (page.m_kLabDes.text, choices.Owner.Active));
        page.OnClick();
        Assert.Equal(["Row out to it", "Ring the bell", "Let it pass"],
            choices.m_kList.Select(static choice => choice.m_kText.text));
    }

    private static void Meet(int adventure, params int[] results)
    {
        Receive(ProtocolType.SC_ADVENTURE_RESULT,
            new SCAdventureResult { nAdventureID = adventure, nAdventureResultList = [.. results] });
        Settle();
    }

    private static void TapOn(int times)
    {
        for (var i = 0; i < times; i++)
        {
            Assert.Null(Widgets.UIFinger.Tap(Shown.Owner.GetBelow<AdventurePanel>()!.Owner));
            Tick(4);
        }
    }
}
