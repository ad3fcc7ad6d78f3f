using Client.Tests.city;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.activity;

public sealed class WelcomeScreenTests : MainScreenTest
{
    [Fact]
    public void TheRushListsItsRankingsAndTheirGoals()
    {
        Play("demo", bots: 40);
        Manager.ShowUI(FULLSCREENUI.UI_OpenServerRush_Panel, 0, 0);
        Settle();
        var rush = Window<UIOpenServerRush>(FULLSCREENUI.UI_OpenServerRush_Panel);
        Assert.Equal(["Campaign Rush", "Harvest Rush", "Power Rush"], rush.m_kOpenServerRankTypes.Select(static kind => SYSRankingSystem.Instance().GetRankName((int)kind)).Order());
        var power = rush.m_kOpenServerRankTypes.IndexOf(ERankType.ERT_OpenServerPower);
        Tap($"m_kListBtn[{power}]");
        Settle();
        var rows = SYSRankingSystem.Instance().GetRankItems((int)ERankType.ERT_OpenServerPower)!;
        Assert.Equal(rows.OrderByDescending(static row => RankColumns.Whole(row.param2)).Select(static row => row.playerID), rows.Select(static row => row.playerID));
        Assert.StartsWith("My rank: ", rush.m_kLabNotice01!.text);
        Assert.StartsWith("Ends on ", rush.m_kLabNotice02!.text);

        Tap("m_kRewardBt");
        Settle();
        var goals = Window<UIOpenServerReward>(FULLSCREENUI.UI_OpenServerReward_Panel);
        Assert.Equal("Power Goals", goals.m_kTitleLabel!.text);
        Assert.True(SYSOpenServerRewardSystem.Instance().CanClaimReward(5, 1501));
        Tap("m_kClaimButton");
        Settle();
        Assert.False(SYSOpenServerRewardSystem.Instance().CanClaimReward(5, 1501));
    }

    [Fact]
    public void AReturningPlayerSeesHisTasksAndNamesHisFriend()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_PLAYER_RETURN, 0, 0);
        Settle();
        var screen = Window<UIPlayerReturn>(FULLSCREENUI.UI_PLAYER_RETURN);
        Assert.Equal(["Win battles[f64848] (0/3)", "Train your generals[f64848] (0/10)", "Recruit[f64848] (0/1)", "Send a friend a gift[f64848] (0/1)"],
            screen.m_cloneList.Where(static row => row.Owner.Active).Select(static row => row.m_kLabQuest.text));
        screen.SelectType(UIPlayerReturn.EReturnUIType.ERT_CALLER);
        Tick(2, 0.02f);
        screen.m_kInput.value = "0";
        Tap("m_kBtnBind");
        Assert.True(Within(3, static () => Sight.Labels().Any(static label => label.text == ConstString.Lan("UI_PLAYER_RETURN_ERROR_1"))));
        screen.m_kInput.value = $"{PlayerData.Instance().GetPlayerID() + 1}";
        Tap("m_kBtnBind");
        Settle();
        Tap("m_confirmBtn");
        Settle();
        Assert.Equal("Early", SYSPlayerReturn.Instance().GetReturnInfo()!.callerName);
        Assert.True(screen.m_kPanelCaller.Active);
    }
}
