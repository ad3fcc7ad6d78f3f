using Shared;
using velmorprotocol;
using Xunit;

namespace Server.Tests.runes;

public sealed class SoldierTests : DemoTest
{
    private const int Spears = 0;
    private const int NextRank = -1;

    [Fact]
    public void ARankFollowsItsFourTechsAndEveryPointComesBack()
    {
        Set(Spears, 3, [4, 4, 4, 3]);
        var points = Held(ERewardType.RT_TechPower);
        Learn(Spears, NextRank);
        Assert.Equal(Refusal.NotEarned, _demo.Refusal());

        Learn(Spears, 3);
        Learn(Spears, NextRank);
        var risen = _demo.Wait<SCDataSoldiresTech>(ProtocolType.SC_SOLDIRES);
        while (risen.soldires![Spears].level != 4)
        {
            risen = _demo.Wait<SCDataSoldiresTech>(ProtocolType.SC_SOLDIRES);
        }

        Assert.Equal([0, 0, 0, 0], risen.soldires[Spears].itemsLevel!);
        var spent = points - Held(ERewardType.RT_TechPower);
        var (price, all) = (0, 0);
        _host.As(_demo, _ => price = SoldierTechs.Soldier(Spears, 4)!.nNeedStar
            + SoldierTechs.Level(SoldierTechs.Tech(SoldierTechs.Soldier(Spears, 3), 3), 4)!.nStar);
        Assert.Equal(price, spent);

        _host.As(_demo,
            turn => all = Runes.Tech(turn.Player).soldires!.Index().Sum(arm => SoldierTechs.Spent(arm.Index, arm.Item)));
        var (left, money) = (Held(ERewardType.RT_TechPower), Held(ERewardType.RT_Money));
        _demo.Send(ProtocolType.CS_TECH_CLEAN, new CSTechClean { nType = (int)ECleanTechType.CTT_Money });
        _demo.CatchUp();
        Assert.Equal((left + all, money - SoldierTechs.ResetMoney), (Held(ERewardType.RT_TechPower), Held(ERewardType.RT_Money)));
        _demo.Send(ProtocolType.CS_TECH_CLEAN, new CSTechClean { nType = (int)ECleanTechType.CTT_Money });
        Assert.Equal(Refusal.AlreadyDone, _demo.Refusal());
    }

    [Theory]
    [InlineData(3, 0)]
    [InlineData(-1, 0)]
    [InlineData(0, 4)]
    [InlineData(0, -2)]
    public void WhatNobodyCanLearnIsRefused(int arm, int index)
    {
        Learn(arm, index);
        _demo.Refusal();
    }

    [Fact]
    public void MeritTrainsTheBattleArray()
    {
        _host.As(_demo, turn => Assets.Pay(turn, ERewardType.RG_NORMAL, Held(turn.Player), ArmyShares.BattleArrayExperience));
        _host.As(_demo, turn => Assets.Add(turn.Player, ERewardType.RT_Zhangong, 10_000));
        var merit = Held(ERewardType.RT_Zhangong);

        // The first training is free and wakes the array.
        var first = Train();
        Assert.True(first.levelChanged);
        Assert.Equal(merit, Held(ERewardType.RT_Zhangong));
        Assert.True(Train().enhanceMultiPower > 0);
        Assert.True(Held(ERewardType.RT_Zhangong) < merit);

        // A complete array has a place among all others.
        _host.As(_demo, turn => Assets.Add(turn.Player, ERewardType.RG_NORMAL, 1_000_000, ArmyShares.BattleArrayExperience));
        _demo.Send(ProtocolType.CS_BATTLEARRAY_QUERY);
        Assert.Equal(1, _demo.Wait<SCBattleArrayInfo>(ProtocolType.SC_BATTLEARRAY_INFO).battleArrayRank);
    }

    private static int Held(Player player) => Assets.Held(player, ERewardType.RG_NORMAL, ArmyShares.BattleArrayExperience);

    private SCBattleArrayInfo Train()
    {
        _demo.CatchUp();
        _demo.Send(ProtocolType.CS_BATTLEARRAY_ENHANCE);
        return _demo.Wait<SCBattleArrayInfo>(ProtocolType.SC_BATTLEARRAY_INFO);
    }

    private void Set(int arm, int rank, List<int> techs) => _host.As(_demo, turn =>
        (Runes.Tech(turn.Player).soldires![arm].level, Runes.Tech(turn.Player).soldires![arm].itemsLevel) = (rank, techs));

    private void Learn(int arm, int index) => _demo.Send(ProtocolType.CS_SOLDIRETECH_UPGRADE,
        new CSSoldireTechUpgrade { prototype = (int)ProtocolType.CS_SOLDIRETECH_UPGRADE, militype = arm, itemindex = index });
}
