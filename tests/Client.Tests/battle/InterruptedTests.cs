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
        Assert.Equal(1, Questions);
        Tap("m_cancelBtn");
        Settle();
        Assert.Equal(0, Questions);
    }
}
