using Client.Tests.city;
using Shared;
using Xunit;

namespace Client.Tests.battle;

/// <summary>From the server's battle to its pay; the field itself is left out.</summary>
public sealed class ReportTests : MainScreenTest
{
    private static int Level => CSVLevel.Instance().m_kItems.Values.First(level => level.nExtraNum > 0).id;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    private static int Cards => SYSCardSystem.Instance().GetAllCardGuid().Count;

    [Fact]
    public void A_win_pays_once_and_brings_one_card()
    {
        Begin();
        Finish();
        Battle.SendRealBattleInfo(false);
        Tick(3);
        var (paid, cards) = (Battle.GetBattleReward().Count, Cards);
        Assert.True(Battle.m_bWin && paid > 0);

        Battle.SendRealBattleInfo(false);
        Tick(3);
        Assert.Equal(paid, Battle.GetBattleReward().Count);

        for (var draws = 0; draws < 2; draws++)
        {
            SYSLotteryCard.Instance().SetLotType(CSVLevel.Instance().GetItem(Level)!.nCardLotteryType);
            SYSLotteryCard.Instance().SetLotTimes(1);
            Assert.Null(SYSLotteryCard.Instance().SendLotRequest());
            Tick(3);
            Assert.Equal(cards + 1, Cards);
        }
    }

    [Fact]
    public void Who_gives_up_has_lost_and_gets_nothing()
    {
        Begin();
        LogicDllInterface.GoNextRound(-1);
        Battle.OnReqEndBattle(EBattleType.EBT_PVE);
        Finish();
        Battle.SendRealBattleInfo(false);
        Tick(3);
        Assert.False(Battle.m_bWin);
        Assert.Empty(Battle.GetBattleReward());
    }

    [Fact]
    public void A_battle_that_is_won_cannot_be_given_up_any_more()
    {
        Begin();
        LogicDllInterface.DoServerVerify();
        Battle.OnReqEndBattle(EBattleType.EBT_PVE);
        Finish();
        Battle.SendRealBattleInfo(false);
        Tick(3);
        Assert.NotEmpty(Battle.GetBattleReward());
    }

    private void Begin()
    {
        Play("demo");
        Game.m_bLoadingScene = true;
        Command($"fight {Level}");
        Assert.Equal((Level, Level), (Battle.GetCurLevelID(), GameGlobalData.Instance().GetSelectedLevel()));
    }

    private static void Finish()
    {
        LogicDllInterface.DoServerVerify();
        Battle.UpdateBattleState();
    }
}
