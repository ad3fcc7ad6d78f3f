using System.Globalization;
using Client.Tests.city;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;
using static Client.EBattleGuideType;

namespace Client.Tests.story;

/// <summary>The advice after a defeat, and the red dots.</summary>
public sealed class AdviceTests : MainScreenTest
{
    private const int LevelDot = 20;

    private delegate bool Check(out int found);

    private static SYSDefeatGuideSystem Advice => SYSDefeatGuideSystem.Instance();

    private static SYSRedPoint Dots => SYSRedPoint.Instance();

    [Fact]
    public void TheAdviceListsWhatIsOpenAndItsArrowsStopAtTheEnds()
    {
        Play(Beginner);
        Advice.m_bHasSomeDefeat = true;
        Settle();
        var window = Window<UIDefeatGuide>(FULLSCREENUI.UI_DEFEAT_GUIDE);
        Assert.Equal([BGT_CardSoul, BGT_Warrior, BGT_Strategy], window.Cards.Select(static card => card.m_eGuideType));
        Assert.StartsWith($"Warden, you have {SYSInfoSystem.Instance().GetCardSoul()} general souls",
            window.Cards[0].m_kDesc.text);
        foreach (var arrows in new[] { (false, true), (true, true) })
        {
            Assert.Equal(arrows, (window.m_kArrowLeft.Active, window.m_kArrowRight.Active));
            Tap(nameof(window.m_kArrowRight));
            Settle();
        }

        Assert.Equal((false, false), (window.m_kArrowRight.Active, window.Cards[2].m_kBtn[1].Active));
        window.Owner.SendDown("OnReturn");
        Settle();
        Assert.True(Screen.Owner.Active);
    }

    [Fact]
    public void TheAdviceWaitsForTheMainScreen()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_TUITU, 0, 0);
        Settle();
        Advice.m_bHasSomeDefeat = true;
        Tick(1);
        Assert.False(Manager.IsUIOpened(FULLSCREENUI.UI_DEFEAT_GUIDE));
        Manager.CloseUI(FULLSCREENUI.UI_TUITU);
        Settle();
        Assert.True(Manager.IsUIOpened(FULLSCREENUI.UI_DEFEAT_GUIDE));
    }

    /// <summary>A few points or idle generals get no card of their own, but may be what is advised first.</summary>
    [Fact]
    public void AFewTechPointsAreAdvisedFirstAndHaveNoCard()
    {
        Play("demo");
        var assets = (SCDataMyAssets)PlayerData.Instance().GetDataObject(DataTypeIndex.DTI_Base_Assets)!;
        assets.nTechPower = 4;
        Assert.DoesNotContain(BGT_TechPower, Advice.GetDefeatGuideOpenList());
        Assert.Contains(Advice.GetTopItemType(), new[] { BGT_Retinue, BGT_TechPower });
        assets.nTechPower = 5;
        Assert.Contains(BGT_TechPower, Advice.GetDefeatGuideOpenList());
    }

    [Fact]
    public void TheAdviceToRaiseGeneralsLeadsToTheLowest()
    {
        const int Lowest = 3;
        Play("demo");
        var commander = SYSBuduiSystem.Instance().GetTroopGuid(Lowest);
        SYSCardSystem.Instance().FindOneCard(commander)!.SetLevel(1);
        Manager.ShowDefeatUI();
        Settle();
        Window<UIDefeatGuide>(FULLSCREENUI.UI_DEFEAT_GUIDE).Cards.Find(static card => card.m_eGuideType == BGT_CardSoul)!
            .Owner.SendDown("OnFirst");
        Settle();
        Assert.Equal(commander,
            Window<UIBudui>(FULLSCREENUI.UI_BUDUI).m_kPanelTroop.GetBelow<UIPlayerCard>(true)!.GetGuid());
    }

    [Fact]
    public void AFarStrongerGeneralOutsideTheArmyIsFound()
    {
        const int Slot = 3;
        Play("demo");
        Assert.Null(TroopPicker.FindBetterCommander());

        var leader = SYSBuduiSystem.Instance().GetTroopGuid(Slot);
        var weak = TroopPicker.Cards([TroopPicker.InState(false, ECardUsingState.CUS_Free)]).Run()
            .MinBy(static card => SYSCardSystem.Instance().GetSingleCardAbility(card, ECardAbility.CA_Zhanli));
        SYSBuduiSystem.Instance().SaveAndSend_TroopsRoleChanged(Slot, ETroopRoles.TR_Chief, weak);
        Settle();
        Assert.Equal((leader, weak), TroopPicker.FindBetterCommander());

        // A weaker general does, too, if he is of the arm that is wanted.
        var other = (TroopPicker.ArmOf(leader) + 1) % 3;
        Assert.Equal(other, TroopPicker.ArmOf(TroopPicker.FindBetterCommander(other)!.Value.Better));
    }

    [Fact]
    public void IdleGeneralsAreAdvisedForWhoCanBeAdvanced()
    {
        const int Slot = 2, Spare = 12;
        Play("demo");
        var gold = CSVCard.Instance().m_kItems.Values
            .First(static row => row is { nQuality: (int)ECardQuality.CQ_Gold, nUncommon: 0 }).id;
        var commander = SYSCardSystem.Instance().FindOneCard(SYSBuduiSystem.Instance().GetTroopGuid(Slot))!;
        commander.SetCsvId(gold);
        commander.SetAdvancedLevel(0);
        Command($"give {(int)ERewardType.RT_Card} {gold} {Spare}");
        Assert.Contains(BGT_FreeCard, Advice.GetDefeatGuideOpenList());
        Assert.Equal(Slot, SYSDefeatGuideSystem.TroopToAdvance);
    }

    /// <summary>A diamond general has four followers long before his level would open a place for one.</summary>
    [Fact]
    public void TheAdviceCountsThePlacesThatFollowersCouldTake()
    {
        Play("demo");
        var army = SYSBuduiSystem.Instance();
        var diamond = SYSCardSystem.Instance().FindOneCard(army.GetTroopGuid(0))!;
        diamond.SetCsvId(CSVCard.Instance().m_kItems.Values.First(static row => row.nQuality == (int)ECardQuality.CQ_Diamond).id);
        var before = Empty();
        diamond.SetLevel(1);
        army.SaveAndSend_TroopsRoleChanged(1, ETroopRoles.TR_Forward, 0);
        Settle();
        Assert.Equal(before + 1, Empty());

        static int Empty() =>
            int.Parse(string.Concat(Advice.GetDesc(BGT_Retinue).Where(char.IsDigit)), CultureInfo.InvariantCulture);
    }

    [Fact]
    public void APlayerShortOfSoulsIsShownTheirSources()
    {
        Play("demo");
        Advice.OnCardSoulNotEnough();
        Settle();
        Tap(nameof(UIDefeatRes.m_kBtnCardCoul));
        var sources = Window<UIDefeatGuide>(FULLSCREENUI.UI_DEFEAT_GUIDE).m_kRes.m_kResItem;
        Assert.Equal(["Campaign sweeps", "Decompose generals", "Estates"], sources.Select(static source => source.m_kDesc.text));
    }

    [Fact]
    public void TheLevelDotComesWithTheSoulsAndGoesWithThem()
    {
        Play(Beginner);
        var commander = SYSBuduiSystem.Instance().GetTroopGuid(0);
        var lacking = SYSCardSystem.Instance().UpgradeNeedSoul(commander, 5) - SYSInfoSystem.Instance().GetCardSoul();
        if (lacking > 0)
        {
            Assert.False(IsLit());
            Command($"give 2 0 {lacking}");
        }

        Assert.True(IsLit());
        Assert.Equal((true, commander), (Dots.CheckCardCanLevelUp(out var found), found));
        SYSCardSystem.Instance().UpgradeCard(commander, 5);
        Settle();
        Assert.False(IsLit());
    }

    [Fact]
    public void SomeChecksNameTheFirstCommanderAndSomeTheLast()
    {
        Play("demo");
        var commanders = SYSBuduiSystem.Instance().Troops.Select(static troop => troop.commandercardguid)
            .Where(static guid => guid != 0).ToList();
        Assert.Equal((true, commanders[0]), (Dots.CheckCardCanLevelUp(out var first), first));
        Assert.Equal((true, commanders[^1]), (Dots.CheckCardStoneCanLevelUp(out var last), last));
        Assert.True(Dots.CheckRuneSuitesCanLevelUp(out var rune));
        Assert.NotNull(SYSRuneSystem.Instance().GetOneRune(rune));
    }

    [Theory]
    [InlineData("Stronger_RuneLevel", 0)]
    [InlineData("Stronger_RuneEnchant", 1)]
    [InlineData("Stronger_RuneRefine", 2)]
    public void ARuneThatCanBeImprovedIsShownOnThePageForIt(string line, int page)
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Strengthen_Point_Panel, false, 0, 0, null, null);
        Settle();
        Tap(line);
        Settle();
        var window = Window<UIRuneOperation>(FULLSCREENUI.UI_RuneOperation);
        Assert.Equal([page == 0, page == 1, page == 2],
            new[] { window.m_kObjUpgrade, window.m_kObjEnchant, window.m_kObjRefine }.Select(static shown => shown.Active));
        Assert.NotEqual("", window.m_kLabName.text);
    }

    [Fact]
    public void ALongListBesideStrongerEndsOnTheScreen()
    {
        Play("demo");
        Command("army 6");
        Screen.ClickBtnStrengthen(null, false);
        Settle();
        var lines = Manager.GetUIObject(FULLSCREENUI.UI_Strengthen_Point_Panel)!.GetAllBelow<UILabel>().ToList();
        Assert.True(lines.Count > 12);

        // In half heights of the screen from its middle.
        Assert.All(lines, static line => Assert.InRange(line.Transform.Position.Y, -0.95f, 0.95f));
    }

    [Fact]
    public void SoulsAreAdvisedForTheLowestWhoCanBeRaised()
    {
        Play("demo");
        var cards = SYSCardSystem.Instance();
        var first = SYSBuduiSystem.Instance().GetTroopGuid(0);
        cards.UpgradeCard(first, 5);
        Settle();
        Manager.ShowUI(FULLSCREENUI.UI_Strengthen_Point_Panel, false, 0, 0, null, null);
        Settle();
        Tap("Stronger_Level");
        Settle();
        var shown = cards.FindOneCard(Window<UICardOperation>(FULLSCREENUI.UI_Card_Operation).Guid)!.GetLevel();
        Assert.Equal(SYSBuduiSystem.Instance().Troops.Select(troop => cards.FindOneCard(troop.commandercardguid))
            .OfType<Card>().Min(static card => card.GetLevel()), shown);
        Assert.True(shown < cards.FindOneCard(first)!.GetLevel());
    }

    [Fact]
    public void AFormationIsChosenBeforeItIsRaised()
    {
        Play("demo");
        Assert.Equal(0, SYSBuduiSystem.Instance().GetCurTroopData()?.battle_formation);
        Advise(FULLSCREENUI.UI_Battle_Formation);
        Tap("SaveFormation");
        Settle();
        Manager.CloseUI(FULLSCREENUI.UI_Battle_Formation);
        Settle();
        Advise(FULLSCREENUI.UI_TECH);

        void Advise(FULLSCREENUI window)
        {
            Manager.ShowUI(FULLSCREENUI.UI_Strengthen_Point_Panel, false, 0, 0, null, null);
            Settle();
            Tap("Stronger_Formation");
            Settle();
            Assert.Equal(window, Manager.GetStackTopUIType());
        }
    }

    [Fact]
    public void AFreePlaceAtTheAcademyIsAdvised()
    {
        Play("demo");
        Command("give 2 0 1");
        Settle();
        Assert.False(IsAdvised());

        // As after keeping the old skills: nothing else of the player changes.
        SYSSchool.Instance().GetSchoolFiledDic().Values.First().iCardId = SYSCardSystem.INVALID_GUID;
        Assert.True(IsAdvised());

        // Generals who are out on the road may study, too.
        SysDispatch.Instance().OnReqAutoDispatch();
        Settle();
        Assert.True(IsAdvised());

        static bool IsAdvised() => ScriptMgr.Instance().CallScript("loadstring", """
            for _, found in ipairs(require 'system_red_point'.holding()) do
              if found.check.text == 'Stronger_Study' then return true end
            end
            """) is [Lua.LuaFunction ask] && ask.Call() is [true];
    }

    [Fact]
    public void ALevelCanBePaidForAsLongAsTheSoulsSufficeForTheLowest()
    {
        Play(Beginner);
        var lowest = SYSBuduiSystem.Instance().GetTroopGuid(SYSDefeatGuideSystem.LowestTroop);
        for (var level = 0; level < 50 && SYSDefeatGuideSystem.HasSoulsForALevel; level++)
        {
            SYSCardSystem.Instance().UpgradeCard(lowest, 1);
            Settle();
        }

        var lacking = SYSCardSystem.Instance().UpgradeNeedSoul(lowest, 1) - SYSInfoSystem.Instance().GetCardSoul();
        Assert.True(lacking > 0);
        Command($"give 2 0 {lacking}");
        Assert.True(SYSDefeatGuideSystem.HasSoulsForALevel);
    }

    /// <summary>At low levels a player can make up for a third in an evening, at high ones he can't.</summary>
    [Theory]
    [InlineData(Beginner, false)]
    [InlineData("demo", true)]
    public void AFarStrongerEnemyIsWithinReachOnlyAtTheBeginning(string account, bool isBeyond)
    {
        Play(account);
        Assert.Equal(isBeyond, SYSDefeatGuideSystem.IsBeyondAnEvening(30));
    }

    /// <summary>The campaign is advised only where its next victory brings souls, and can be won.</summary>
    [Theory]
    [InlineData(96, 31_000)]
    [InlineData(95, 0)]
    [InlineData(140, 0)]
    public void TheNextVictoryIsAdvisedForItsSouls(int won, int souls)
    {
        Play("demo");
        Command($"level {won}");
        Settle();
        Assert.Equal(souls, SYSDefeatGuideSystem.SoulsOfNextVictory);
    }

    /// <summary>A player does what each of them says, again and again, and the server never refuses.</summary>
    [Fact]
    public void WhateverIsLitCanBeDone()
    {
        const int Rounds = 5;
        Play("demo");
        Command("give 14 0 1000000");
        var (cards, runes, army) = (SYSCardSystem.Instance(), SYSRuneSystem.Instance(), SYSBuduiSystem.Instance());
        (string Name, Check IsLit, Action<int> Act)[] dots =
        [
            ("level", Dots.CheckCardCanLevelUp, guid => cards.UpgradeCard(guid, 5)),
            ("star-up", Dots.CheckCardCanAdv, guid => cards.AdvStar(guid, 0, Dots.GetCardAdvId())),
            ("stones", Dots.CheckCardStoneCanLevelUp, guid => Enumerable.Range(0, Card.MAX_STONE).ToList()
                .ForEach(stone => cards.SendStoneUpgrade(guid, stone))),
            ("awakening", Dots.CheckCardCanJueXing, SYSJueXing.Instance().OnReqJueXingActive),
            ("rune's level", Dots.CheckRuneSuitesCanLevelUp, runes.OnReqUpgrade),
            ("enchanting", Dots.CheckRuneSuitesCanFixed, runes.OnReqEnchant),
            ("refining", Dots.CheckRuneSuitesCanRefine, runes.OnReqRefine),
            ("engine", Dots.CheckEquipmentLevelCanUp, army.OnReqOpenEquipment),
            ("array", Plain(Dots.CheckBattleArray), _ => SYSBattleArraySystem.Instance().SendBattleArrayUpgradeReq(0)),
            ("gift", Dots.CheckSystemLimitCanReward, system => PlayerData.Instance().RequestOpenLimit([system])),
        ];
        Assert.Empty(dots.Where(dot =>
        {
            for (var round = 0; round < Rounds && dot.IsLit(out var found); round++)
            {
                var before = Things();
                dot.Act(found);
                Settle();
                if (before.SequenceEqual(Things()))
                {
                    return true;
                }
            }

            return false;
        }).Select(static dot => dot.Name));

        static Check Plain(Func<bool> isLit) => (out int found) =>
        {
            found = 0;
            return isLit();
        };

        static int[] Things() => [.. CSVResources.Instance().m_kItems.Values
            .Select(static row => SYSInfoSystem.Instance().GetResourceNum((ERewardType)row.nType, row.nSubType))];
    }

    /// <summary>A general who was awakened before level 80 has all that his next form asks for.</summary>
    [Fact]
    public void AStarUpIsLitByTheRulesOfItsWindow()
    {
        Play("demo");
        var card = SYSCardSystem.Instance().FindOneCard(SYSBuduiSystem.Instance().GetTroopGuid(0))!;
        var form = CSVCard.Instance().m_kItems.Values.First(static row => row.nQuality == (int)ECardQuality.CQ_ShiningStar
            && CSVCard.Instance().GetItem(row.nParentID) is { nQuality: (int)ECardQuality.CQ_Diamond });
        if (StarUp.Material(form) is { } material)
        {
            Command($"give {(int)material.Kind} {material.Parameter} {material.Count}");
        }

        card.SetCsvId(form.nParentID);
        card.SetLevel(45);
        card.Record.juexingActive = true;
        Assert.True(Dots.CheckCardCanAdv(out _));
        Assert.Equal(form.id, Dots.GetCardAdvId());
    }

    [Fact]
    public void NothingIsLitBeforeTheServerHasSpoken() => Assert.DoesNotContain(true, new[]
    {
        Dots.CheckZhanyiCanTrain(), Dots.CheckZhanyiLevelUp(), Dots.CheckTechCanLevelUp(), Dots.CheckEquipmentLevelCanUp(out _),
        Dots.CheckCardCanAdv(out _), Dots.CheckRuneSuitesCanRefine(out _), Dots.CheckSystemLimitCanReward(out _),
    });

    private static bool IsLit() => ScriptMgr.Instance().CallScript("GetRedPointData", LevelDot) is [true];
}
