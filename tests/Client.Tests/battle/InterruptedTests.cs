using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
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

    /// <summary>Otherwise it would appear among the spoils of the next battle, whichever that was.</summary>
    [Fact]
    public void WhatABattlePaysAfterTheLineWasLostIsToldInTheTown()
    {
        Play("demo");
        Receive(ProtocolType.SC_MWEAPON_BATTLE_REWARD,
            new RepeatBattleResult { resources = [new() { goodType = (int)ERewardType.RT_CardSoul, count = 880, param = [0] }] });
        Assert.Single(SYSBattleSystem.Instance().GetBattleReward());
        Assert.True(Within(5, static () => Sight.Labels().Any(static label => label.text.Contains("880", StringComparison.Ordinal))));
        Assert.Empty(SYSBattleSystem.Instance().GetBattleReward());
    }
}
