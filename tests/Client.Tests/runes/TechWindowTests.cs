using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.runes;

public sealed class TechWindowTests : MainScreenTest
{
    private const int FormationDot = 8;

    private static UITechNew Tech => Window<UITechNew>(FULLSCREENUI.UI_TECH);

    private static UITechOverviewItem Spears => Tech.m_kListTechOverviewItem[0];

    [Fact]
    public void TheOverviewTellsHowFarEachArmHasCome()
    {
        Open(0);

        Assert.Equal(["Spearmen Lv. 3", "Archers Lv. 3", "Cavalry Lv. 3"],
            Tech.m_kListTechOverviewItem.Select(static card => card.m_kName.text));

        // Two whole ranks and 3 + 2 + 2 + 1 levels of the third: 40 of 80.
        Assert.Equal("[FFFFFF]Progress: [-]50% complete", Spears.m_kLabFinish.text);
        Assert.Equal(["[ffffff]Force[-] +11%", "[ffffff]Intelligence[-] +8%", "[ffffff]Troops[-] +11%"],
            Spears.m_kLabBonus.Select(static label => label.text));
        Assert.Equal("[FFFFFF]Damage to Cavalry[-] +10%", Spears.m_kLabRestraint.text);
        Assert.Equal(["bar1", "bar1", "bar2", "bar2", "bar2"], Spears.m_kRestraintSpr.Select(static mark => mark.Sprite));
        Assert.False(Spears.m_kSoldierUpgradeBtn.Active);
    }

    [Fact]
    public void TheCardsCanAlsoStandAtPlacesOfTheirOwn()
    {
        Open(0);
        var panel = Tech.m_kWindowRoot.GetOrAdd<UITechOverviewPanel>();
        panel.m_kItem = Tech.m_kOverviewItem;
        Settle();
        var cards = panel.Owner.GetAllBelow<UITechOverviewItem>(false).ToList();
        Assert.Equal(UITechOverviewPanel.ItemPos, cards.Select(static card => card.Transform.LocalPosition));
        Assert.Equal(["Spearmen Lv. 3", "Archers Lv. 3", "Cavalry Lv. 3"], cards.Select(static card => card.m_kName.text));
    }

    [Fact]
    public void ATechIsRaisedOnItsPageAndTheSoldiersRiseAfterTheLast()
    {
        Open(0);
        var power = Power();
        Tap("UITechOverviewItem[0].m_kEnterBtn");
        Settle();
        var page = Tech.m_kDetailPanel.goList[0];
        Assert.Equal([true, false, false], Tech.m_kBottomIcon.Select(static icon => icon.color == Color.White));
        Assert.Equal(("Iron Spears", "Force: 10% +[03A51b](2%)"), (page.m_soldierName.text, page.m_totalWuliBonus.text));
        Assert.Equal(["shengjizhishi", "shengjizhishi", "shengjizhishi", "shengjizhishi2"],
            page.m_arrTech1Lvl.Select(static mark => mark.Sprite));

        // Beside the price stands what the tech gives after the step.
        Assert.Equal("Force:  +2%", page.m_arrTechBonus[0].text);
        Tap("UIOneSoldierItem[0].m_kTechUpgBtn[0]");
        Settle();
        Assert.Equal("Force: 10% +[03A51b](2%)", page.m_totalWuliBonus.text);
        Assert.Equal((ConstString.Lan("UpgradeIsComplete"), ""), (page.m_arrTechBonus[0].text, page.m_kTechPowerNeed[0].text));
        Assert.True(Power() > power);

        foreach (var tech in (int[])[1, 1, 2, 2, 3, 3, 3])
        {
            Assert.False(page.m_soldierUpgBtn.Active);
            Tap($"UIOneSoldierItem[0].m_kTechUpgBtn[{tech}]");
            Settle();
        }

        Tap("UIOneSoldierItem[0].m_soldierUpgBtn");
        Settle();
        Assert.Equal("[03A51b]Wall Spears", Tech.m_soldierName.text);
        Assert.Equal("Force: 12% [03A51b]+2%[-]", Tech.m_soldierBonus[0].text);
        Tap(nameof(UITechNew.m_soldierConfirm));
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal("Wall Spears", page.m_soldierName.text);
        Assert.False(Tech.m_soldierPanel.Active);
    }

    [Fact]
    public void AResetGivesThePointsBack()
    {
        Open(0);
        var points = SYSInfoSystem.Instance().GetTechPower();
        Tap(nameof(UITechNew.m_kCleanTechPowerMoney));
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();

        Assert.Equal("Spearmen Lv. 1", Spears.m_kName.text);
        Assert.True(SYSInfoSystem.Instance().GetTechPower() > points);
        Assert.Equal($"{SYSInfoSystem.Instance().GetTechPower():N0}", Tech.m_kCurStar[0].text);

        // Nothing is left to forget, so nothing is asked.
        Tap(nameof(UITechNew.m_kCleanTechPowerCardSoul));
        Settle();
        Assert.Empty(Scenes.All<UIMessageBoxConfirm>());
    }

    [Fact]
    public void TheTechPointsTellWhatTheyAreForAndBesideThemIsTheShop()
    {
        Open(0);
        Tap("TechPoints");
        Settle();
        Assert.Contains("Dispatch Shop", Texts());
        Scenes.All<UITip>().Single().CloseUI();

        PlayerData.Instance().GetDataObject<SCDataSoldiresTech>(DataTypeIndex.DTI_Tech)!.soldires =
            [.. Enumerable.Repeat(SoldierTechs.Complete(SoldierTechs.Ranks), SoldierTechs.Arms)];
        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_Tech);
        Settle();
        Tap(nameof(UITechNew.m_kAddTechPower));
        Settle();
        Assert.True(Manager.IsUIOpen(FULLSCREENUI.UI_SHOP, true));
    }

    [Fact]
    public void TrainingTheBattleArrayShowsItsExperienceAndItsLuck()
    {
        Open(1);
        var panel = Scenes.All<UIBattleArray>().Single();
        var before = SYSBattleArraySystem.Instance().GetBattleArrayExp();
        Assert.Contains(panel.m_kLabLevel.text, Texts());

        Tap(nameof(UIBattleArray.m_kButton));
        Settle();
        Assert.True(SYSBattleArraySystem.Instance().GetBattleArrayExp() > before);

        // A second tap right after the first is one too many.
        Tick(60, 0.2f);
        Tap(nameof(UIBattleArray.m_kButton));
        var once = SYSBattleArraySystem.Instance().GetBattleArrayExp();
        Tap(nameof(UIBattleArray.m_kButton));
        Tick(3, 0.02f);
        Assert.Equal(CSVBattleArrayLevel.Instance().GetItem(SYSBattleArraySystem.Instance().GetCurBattleArrayLevel(once))!.sLevel,
            panel.m_kLabLevel.text);
    }

    [Fact]
    public void ABattleArrayThatWasJustActivatedTellsItsLevel()
    {
        Open(1);

        // One of the armies that are dealt has never used its array.
        for (var seed = 1; SYSBattleArraySystem.Instance().GetBattleArrayExp() > 0; seed++)
        {
            Command($"army {seed}");
            Settle();
        }

        PlayerData.Instance().IncreaseDirtyFlag(DataTypeIndex.DTI_BattleArray);
        Settle();
        Assert.Contains(ConstString.Lan("Tech_ArrayAsleep"), Texts());

        Tap(nameof(UIBattleArray.m_kButton));
        Settle();
        Tap("m_confirmBtn");
        Settle();
        Assert.Contains(Scenes.All<UIBattleArray>().Single().m_kLabLevel.text, Texts());
        Assert.DoesNotContain(ConstString.Lan("Tech_ArrayAsleep"), Texts());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void TheIconOfTheArmInViewIsLit(int arm)
    {
        Open(0);
        Tap($"UITechOverviewItem[{arm}].m_kEnterBtn");
        Settle();
        Assert.Equal(arm, Tech.m_kBottomIcon.Index().Single(static icon => icon.Item.color == Color.White).Index);
    }

    [Theory]
    [InlineData(0.05f, 5)]
    [InlineData(0.07, 7)]
    [InlineData(0.0725, 8)]
    public void SharesAreShownInWholePercentRoundedUp(double share, int percent) =>
        Assert.Equal(percent, TechGains.Percent(share));

    private static int Power() => SYSCardSystem.Army.Total();

    [Fact]
    public void TheFormationsHaveADotWhileOneCanBeRaised()
    {
        Open(0);
        var tabs = Scenes.All<UIAnchorLeftItem>().OrderBy(static tab => tab.GetKey());
        Assert.Equal([false, false, true], tabs.Select(static tab => tab.m_kRedPoint.Active));

        ScriptMgr.Instance().CallLuaFunction("system_red_point", "set_point_active_state", FormationDot, false);
        Settle();
        Assert.False(tabs.Last().m_kRedPoint.Active);
    }

    private void Open(int tab)
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_TECH, tab, 0);
        Settle();
    }
}
