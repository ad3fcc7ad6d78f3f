using Client.Tests.city;
using Shared;
using Xunit;

namespace Client.Tests.battle;

/// <summary>From the server's battle to its pay; the field itself is left out.</summary>
public sealed class ReportTests : MainScreenTest
{
    private const int Level = 0;

    private int _payments;

    private static SYSBattleSystem Battle => SYSBattleSystem.Instance();

    private static int Cards => SYSCardSystem.Instance().GetAllCardGuid().Count;

    [Fact]
    public void A_win_pays_once_and_brings_one_card()
    {
        Begin();
        Finish();
        Battle.SendRealBattleInfo(false);
        Tick(3);
        var cards = Cards;
        Assert.Equal((true, 1), (Battle.m_bWin, _payments));

        Battle.SendRealBattleInfo(false);
        Tick(3);
        Assert.Equal(1, _payments);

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
        Assert.Equal((false, 0), (Battle.m_bWin, _payments));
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
        Assert.Equal(1, _payments);
    }

    private void Begin()
    {
        Play("demo");
        MessageDispatcher.Instance().RegeditMsgFunc((int)ProtocolType.SC_MWEAPON_BATTLE_REWARD, (_, _) => _payments++);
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
