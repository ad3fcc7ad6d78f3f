using Client.Tests.city;
using Engine;
using Xunit;

namespace Client.Tests.battle;

public sealed class InterruptedTests : MainScreenTest
{
    private static int Questions => Scenes.All<UIMessageBoxConfirm>().Length;

    [Fact]
    public void TheQuestionAboutAnInterruptedBattleWaitsForAnAnswer()
    {
        Play("demo");
        SYSBattleSystem.Instance().m_bRestartConfirm = true;
        Settle();
        Assert.Equal(1, Questions);
        Scenes.All<UIMessageBoxConfirm>().Single().Owner.SendHere("OnReturn");
        Settle();
        Assert.Equal(0, Questions);

        // The next way may lead to another battle, which would end that one.
        Manager.ShowUI(FULLSCREENUI.UI_MAIL, 0, 0);
        Settle();
        Tap("m_cancelBtn");
        Manager.CloseUI(FULLSCREENUI.UI_MAIL);
        Settle();
        Assert.Equal(0, Questions);
    }
}
