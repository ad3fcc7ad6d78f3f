using Client.Tests.city;
using Engine;
using Lua;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.arena;

public sealed class GlobalArenaTests : MainScreenTest
{
    private static SYSSingleArenaSystem Arena => SYSSingleArenaSystem.Instance();

    private static CSVGlobalArenaConf.Item Settings => CSVGlobalArenaConf.Instance().GetItem(0)!;

    [Fact]
    public void AMatchIsChosenAndABetOnItIsListed()
    {
        Enter("phase global stage1");
        var own = (int)PlayerData.Instance().GetPlayerID();
        var other = Arena.mDivisionInfoDic[0].kPlayers!.Exists(player => player.iPlayerId == own) ? 1 : 0;
        Tap($"Division{other}");
        Tap("Match3");
        Settle();
        string[] names =
            [.. Matches(other, 0)[2].nPlayerIndex!.Select(place => Arena.mDivisionInfoDic[other].kPlayers![place].strName!)];
        Assert.Equal(names, Labels("names"));
        Assert.Equal(($"Division {other + 1}, stage 1, match 3", "0 : 0"), (Label("heading"), Label("score")));
        Assert.All(Labels("crowds"), static crowd => Assert.Matches("^Bets [1-9]", crowd));
        Assert.StartsWith("Bets close in ", Label("phase"), StringComparison.Ordinal);

        var line = ((SceneObject)Script["line"]!).Get<UITextInput>()!;
        line.value = "Hold the left";
        line.Submit();
        Settle();
        Assert.Equal("[fed655]Demo: [-]Hold the left", Label("talk"));

        Tap("Bet");
        Tap("m_confirmBtn");
        Settle();
        Tap("Stakes");
        Settle();
        Assert.Equal("Left today: 4 bets, 10 cheers", Label("left"));
        Assert.Contains(Sight.Labels(), label => label.text == $"Bet on {names[0]} x1");
        Tap("CloseStakes");

        // Its rounds can be watched in the next stage, and the winner goes on.
        Command("phase global stage2");
        Arena.GetRankInfo();
        Settle();
        var match = Matches(other, 0)[2];
        var winner = match.nPlayerIndex![match.kMatchResults!.GroupBy(static round => round.nWinnerSide)
            .First(static won => won.Count() == 2).Key];
        Assert.Equal(winner, Matches(other, 1)[1].nPlayerIndex![0]);
        Assert.Equal(match.nCurrRound, Objects("rounds").Count(static round => round.ActiveInScene));
        Tap("Stakes");
        Settle();
        Assert.Contains(Sight.Labels(), label => label.text == (winner == match.nPlayerIndex[0] ? "Claim" : "Lost"));
    }

    [Fact]
    public void ABetIsOnNobodyElseWhenTheNextStageComesBeforeTheAnswer()
    {
        Enter("phase global stage1");
        var own = (int)PlayerData.Instance().GetPlayerID();
        Tap(Arena.mDivisionInfoDic[0].kPlayers!.Exists(player => player.iPlayerId == own) ? "Division1" : "Division0");
        Settle();
        Tap("Bet");
        Command("phase global stage2");
        Arena.GetRankInfo();
        Settle();
        Tap("m_confirmBtn");
        Assert.True(Within(2, static () => Texts().Contains(ConstString.Lan("Refused_OpponentChanged"))));
        Tap("Stakes");
        Settle();
        Assert.Equal("Left today: 5 bets, 10 cheers", Label("left"));
    }

    [Fact]
    public void NothingIsAskedWhereTheAnswerWouldBeRefused()
    {
        Enter("phase global stage1");
        var own = (int)PlayerData.Instance().GetPlayerID();
        var (division, info) = Arena.mDivisionInfoDic.First(pair => pair.Value.kPlayers!.Exists(IsOwn));
        var place = info.kPlayers!.FindIndex(IsOwn);
        Tap($"Division{division}");
        Tap($"Match{1 + Matches(division, 0).FindIndex(match => match.nPlayerIndex!.Contains(place))}");
        Settle();
        Assert.True(IsRefused("Bet", "GlobalArena_OwnMatch"));

        Tap($"Division{1 - division}");
        Settle();
        Agree("Bet", Settings.nLimitBetTimes);
        Assert.True(IsRefused("Bet", "GlobalArena_MostBets"));

        Tap("Stakes");
        Settle();
        Agree("MoreBets", Settings.nBuyBetLimit);
        Assert.True(IsRefused("MoreBets", "UI_Holiday21"));

        bool IsOwn(GlobalPlayer player) => player.iPlayerId == own;

        static void Agree(string button, int times)
        {
            for (var time = 0; time < times; time++)
            {
                Tap(button);
                Tap("m_confirmBtn");
                Settle();
            }
        }

        static bool IsRefused(string button, string reason)
        {
            Tap(button);
            return !Manager.IsConfirmAskUIOpen() && Within(2, () => Texts().Contains(ConstString.Lan(reason)));
        }
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void WhoLosesTheFinalOfHisDivisionGoesOn(int stage, bool isOut)
    {
        Enter("phase global stage4");
        var own = (int)PlayerData.Instance().GetPlayerID();
        foreach (var player in Arena.mDivisionInfoDic.Values.SelectMany(static division => division.kPlayers!)
            .Where(player => player.iPlayerId == own))
        {
            player.iPlayerId = 0;
        }

        var match = Matches(0, stage)[0];
        var loser = match.kMatchResults!.Count(static round => round.nWinnerSide == 0) == 2 ? 1 : 0;
        Arena.mDivisionInfoDic[0].kPlayers![match.nPlayerIndex![loser]].iPlayerId = own;
        Tick(24, 0.05f);
        Assert.Equal(isOut, Label("own").StartsWith("You are out.", StringComparison.Ordinal));
    }

    [Fact]
    public void WhoSeesTheBestMatchIsToldSo()
    {
        const string Told = "This is the best match already.";
        Enter("phase global stage1");
        Tap("Best");
        Settle();
        Assert.DoesNotContain(Sight.Labels(), static label => label.text == Told);
        Tap("Best");
        Assert.True(Within(2, static () => Sight.Labels().Any(static label => label.text == Told)));
    }

    [Fact]
    public void LateInTheHourThePlayOffsComeFirst()
    {
        Enter("phase global stage4");
        Assert.Equal("Play-offs, stage 1, match 1", Label("heading"));
        Assert.Equal(3, Objects("cards").Count(static card => card.ActiveInScene));
        Command("phase global seats");
        Arena.GetRankInfo();
        Settle();
        Assert.StartsWith("Seats are drawn in ", Label("phase"), StringComparison.Ordinal);
        Assert.DoesNotContain(Objects("cards"), static card => card.ActiveInScene);

        // A player who stays sees the next arena begin.
        Command("phase global stage1");
        Arena.GetRankInfo();
        Settle();
        Assert.Equal("Division 1, stage 1, match 1", Label("heading"));
    }

    [Fact]
    public void WhoComesBackInTheNextArenaIsAskedNothingAboutTheLast()
    {
        Enter("phase global stage4");
        Manager.CloseUI(FULLSCREENUI.UI_SingleArena_Panel);
        Command("phase global stage1");
        Manager.ShowUI(FULLSCREENUI.UI_SingleArena_Panel, 0, 0);
        Assert.False(Within(2, static () => Texts().Contains(ConstString.Lan("Refused_Gone"))));
        Assert.Equal("Division 1, stage 1, match 1", Label("heading"));
    }

    [Fact]
    public void TheOwnTroopsTakeOtherPlansAndAnotherOrder()
    {
        Enter("phase global stage1");
        Tap("Troops");
        Settle();
        Assert.Equal(["Fights in round 1", "Fights in round 2", "Fights in round 3"], Labels("turns"));
        Tap("Sooner2");
        Settle();
        Assert.Equal(["Fights in round 2", "Fights in round 1", "Fights in round 3"], Labels("turns"));
        var plans = Labels("plans");
        Assert.Equal(3, plans.Distinct().Count());
        Tap("After1");
        Assert.Equal(plans[1], Labels("plans")[0]);
        Tap("Take");
        Assert.True(Within(2, static () => Texts().Contains("Saved.")));
        Settle();
        Assert.Equal([1, 1, 2], Arena.troops);
        Assert.Equal(Labels("powers")[0], Labels("powers")[1]);
    }

    private static LuaTable Script => Manager.GetUIObject(Manager.IsUIOpen(FULLSCREENUI.UI_SingleArenaPrepare_Panel, false)
        ? FULLSCREENUI.UI_SingleArenaPrepare_Panel : FULLSCREENUI.UI_SingleArena_Panel)!.Get<UIScript>()!.GetScript()!;

    private static List<MatchInfo> Matches(int division, int stage) =>
        Arena.mDivisionInfoDic[division].kMatchStageInfo![stage].kMatchInfo!;

    private static string Label(string name) => ((UILabel)Script[name]!).text;

    private static string[] Labels(string name) =>
        [.. ((LuaTable)Script[name]!).Pairs().Select(static pair => ((UILabel)pair.Value!).text)];

    private static IEnumerable<SceneObject> Objects(string name) =>
        ((LuaTable)Script[name]!).Pairs().Select(static pair => (SceneObject)pair.Value!);

    private void Enter(string phase)
    {
        Play("demo", bots: 40);
        Command(phase);
        Manager.ShowUI(FULLSCREENUI.UI_SingleArena_Panel, 0, 0);
        Settle();
    }
}
