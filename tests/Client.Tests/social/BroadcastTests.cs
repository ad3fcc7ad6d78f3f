using Client.Tests.city;
using Xunit;

namespace Client.Tests.social;

public sealed class BroadcastTests : MainScreenTest
{
    private UIBroadcast Marquee => Screen.m_kBroadcast.GetBelow<UIBroadcast>(true)!;

    [Fact]
    public void NewsCrossTheMainScreenTheNewestFirst()
    {
        Play("demo");
        var broadcasts = SYSBroadcastSystem.Instance();
        broadcasts.insertOneBroadcastText("The bridge is open.");
        broadcasts.insertOneBroadcastText("The bridge is closed.");

        Assert.True(Within(2, () => Screen.m_kBroadcast.Active && broadcasts.GetBroadcastListCount() == 1));
        Assert.Equal("The bridge is closed.", Marquee.m_kText.text);
        Assert.Equal(["The bridge is open."], broadcasts.kInfoList);
    }

    [Fact]
    public void NewsThatComeBehindAnotherScreenAreShownLater()
    {
        Play("demo");
        var broadcasts = SYSBroadcastSystem.Instance();
        Screen.Owner.SetActive(false);
        broadcasts.insertOneBroadcastText("The bridge is open.");
        Assert.True(Within(2, static () => UIBroadcastBackstage.BroadcastDataSingleton.GetText() == "The bridge is open."));
        broadcasts.insertOneBroadcastText("The bridge is closed.");

        Screen.Owner.SetActive(true);
        Assert.True(Within(30, () => Marquee.m_kText.text == "The bridge is closed."));
    }

    [Fact]
    public void NoticesCrossTheBarInTheirOrder()
    {
        Play("demo");
        Manager.ShowNoticeUI("Repairs\nat noon", 1);
        Manager.ShowNoticeUI("Bring tea", 0);
        var bar = Engine.Scenes.All<UINotice>()[0];

        Assert.True(Within(2, () => bar.m_kContent is { text: "Repairs at noon", effectStyle: Widgets.UILabel.Effect.Outline }));

        // It passes no quicker in a battle at double speed.
        var usual = MovesInAFrame();
        Engine.FrameTime.Scale = 2;
        Assert.Equal(usual, MovesInAFrame(), .01f);
        Engine.FrameTime.Scale = 1;
        Assert.True(Within(30, () => bar.m_kContent is { text: "Bring tea", effectStyle: Widgets.UILabel.Effect.None }));
        Assert.True(Within(30, () => !bar.Owner.Active));

        float MovesInAFrame()
        {
            var before = bar.m_kContent.Transform.LocalPosition.X;
            Tick();
            return before - bar.m_kContent.Transform.LocalPosition.X;
        }
    }
}
