using System.Globalization;
using Client.Tests.city;
using Engine;
using Shared;
using Widgets;
using Xunit;

namespace Client.Tests.runes;

public sealed class RuneScreenTests : MainScreenTest
{
    private static SYSRuneSystem Runes => SYSRuneSystem.Instance();

    private static UIRuneMain Bag => Window<UIRuneMain>(FULLSCREENUI.UI_Rune_System);

    /// <summary>The runes of the bag as the list shows them.</summary>
    private static List<RuneInfo> Listed => [.. Bag.m_kUIDragPanel.Owner.GetAllBelow<UIRuneIcon>(false)
        .Where(static icon => icon.Owner.ActiveInScene).Select(static icon => ((UIRuneIcon.UIRuneIconData)icon.Data!).rune!)];

    [Fact]
    public void TheBagShowsTheRunesOfAPlaceTheBestFirst()
    {
        OpenBag();
        Assert.Equal("80/400", Bag.m_kFilter.m_kLabRuneCount.text);

        // Each sum in its place, also those that no rune worn adds to.
        Assert.All(ConstString.Lan("UI_Rune_Troop_Attrs").Split('|').Zip(Bag.m_kLabAttrs),
            static sum => Assert.Contains($"]{sum.First}  ", sum.Second.text, StringComparison.Ordinal));
        Assert.All(Listed, static rune => Assert.Equal(1, rune.Pos));
        Assert.Equal(Listed.Select(static rune => rune.Quality).OrderDescending(), Listed.Select(static rune => rune.Quality));
        var all = Listed.Count;

        Tap("Position3");
        Settle();
        Assert.All(Listed, static rune => Assert.Equal(3, rune.Pos));

        // By an attribute, wherever it sits; then only as the main one.
        Tap("Position1");
        Settle();
        Tap(nameof(UIRuneMain.m_kBtnAttrFilter));
        Settle();
        Tap("Attr1");
        Settle();
        Assert.InRange(Listed.Count, 1, all);
        Assert.All(Listed, static rune => Assert.True(rune.GetTotalAttrSum(1) > 0));
    }

    [Fact]
    public void AWornRuneLeavesTheBagAndStrengthensTheArmy()
    {
        OpenBag();
        var power = SYSCardSystem.Army.Total();
        Tap("Slot6");
        Settle();
        var chosen = Listed[0];
        Tap("UIRuneIcon[0].m_kObjIcon");
        Settle();
        DoubleClick("UIRuneTip[0].m_kBtnLock");
        Assert.True(Runes.GetOneRune(chosen.Guid)!.Locked);
        DoubleClick("UIRuneTip[0].m_kBtnEquip");
        Settle();

        Assert.Contains(chosen.Guid, Runes.GetRuneTroopInfo(0)!.RuneList);
        Assert.DoesNotContain(Listed, rune => rune.Guid == chosen.Guid);
        Assert.True(SYSCardSystem.Army.Total() > power);

        // What is done to a worn rune counts at once, too.
        Tick(10, 0.1f);
        var recorded = SYSInfoSystem.Instance().GetMaxZhanli();
        for (var times = 0; times < 5; times++)
        {
            Runes.OnReqRefine(chosen.Guid);
            Tick(10, 0.1f);
        }

        Assert.InRange(SYSInfoSystem.Instance().GetMaxZhanli(), recorded + 1, SYSCardSystem.Army.Total());
    }

    [Fact]
    public void TheWayToDustLeadsFromTheImprovedRuneToTheSpareOnes()
    {
        OpenBag();
        var improved = Listed[0].Guid;
        Manager.ShowUI(FULLSCREENUI.UI_RuneOperation, 0, 0)!.Get<UIRuneOperation>()!.SetRune(improved);
        Settle();
        Settle();
        var spare = SYSInfoSystem.Instance().GetResSourceList(ERewardType.RG_NORMAL, RuneGoods.Dust)
            .Single(static source => source.uiType == FULLSCREENUI.UI_Rune_System);
        Manager.ShowUI(spare.uiType, spare.nParam1, spare.nParam2);
        Settle();
        Assert.True(Bag.m_kObjRecycle.ActiveInScene);
        Assert.False(Manager.IsUIStackIn(FULLSCREENUI.UI_RuneOperation));
    }

    [Fact]
    public void WhatTakingApartPromisesIsWhatComes()
    {
        OpenBag();
        Tap("Rune_Recycle");
        Settle();
        Tap(nameof(UIRuneMain.m_kBtnRecycle));
        Assert.Contains(SYSInfoSystem.Instance()._toasts, static toast => toast.Text == "Choose a rune first.");
        Tap(nameof(UIRuneMain.m_kOneToFourToggle));
        Settle();
        var (runes, dust) = (Runes.GetRuneList().Count, Dust());
        var promised = int.Parse(Bag.m_kObjRecycleOutPuts.SelectMany(static place => place.GetAllBelow<UILabel>(false))
            .Single(static label => label.Owner.ActiveInScene && label.text.StartsWith('x')).text[1..],
            CultureInfo.InvariantCulture);
        Tap(nameof(UIRuneMain.m_kBtnRecycle));
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();

        Assert.True(Runes.GetRuneList().Count < runes);
        Assert.Equal(dust + promised, Dust());
        Assert.DoesNotContain(Listed, static rune => rune.Quality <= 4);

        // "All" takes those of plans, too, and says of which.
        var planned = Runes.GetRuneList().Values.First(static rune =>
            rune.GetPlanCount() > 0 && Runes.GetRuneTroopPos(rune.Guid, false) == -1);
        Tap($"Position{planned.Pos}");
        Settle();
        Tap(nameof(UIRuneMain.m_kCheckAllToggle));
        Assert.Equal(Listed.Count, Bag.m_kUIDragPanel.GetSelected()!.Count);
        Assert.Contains(SYSRunePlan.Instance().GetPlanFormID(planned.GetFirstPlanId())!.GetName(),
            SYSInfoSystem.Instance()._toasts.Last().Text, StringComparison.Ordinal);
    }

    [Fact]
    public void ABetterAttributeIsPassedOnAndShown()
    {
        OpenBag();
        Tap("UI_Rune_Operation_Tip15");
        Settle();
        var free = Runes.GetRuneList().Values.Where(static rune =>
            rune.GetPlanCount() == 0 && Runes.GetRuneTroopPos(rune.Guid, false) == -1).ToList();
        var (target, eaten, key) = (
            from one in free
            from other in free
            where one != other && one.Quality == other.Quality
            from pair in one.SecondAttr.m_arr_value_list
            where other.SecondAttr.m_arr_value_list.Exists(same => same.m_key == pair.m_key)
            select (one.Guid, other.Guid, pair.m_key)).First();
        var panel = Scenes.All<UIRuneSmriti>().Single();
        panel.SetSmritiTarget(Runes.GetOneRune(target)!);
        panel.SetSmritiConsume(Runes.GetOneRune(eaten)!);
        panel.OnSelectAttr(UIRuneSmriti.ERuneSelectType.ERST_Target, key);
        panel.OnSelectAttr(UIRuneSmriti.ERuneSelectType.ERST_Consume, key);
        Settle();

        // Both are equally good, so there is nothing to ask.
        Tap("UICommonButton[0].m_kLabContent");
        Settle();
        Assert.Empty(Scenes.All<UIMessageBoxConfirm>());

        for (var tries = 0; tries < 20 && Value(eaten) <= Value(target); tries++)
        {
            Runes.OnReqRefine(eaten);
            Settle();
        }

        var better = Value(eaten);
        Tap("UICommonButton[0].m_kLabContent");
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Tick(60, 0.1f);
        Assert.Null(Runes.GetOneRune(eaten));
        Assert.Equal(better, Value(target));

        // The show ends with a tap or the back key, and the target stays chosen.
        Assert.False(panel.m_kObjTarget.Active);
        Assert.True(UIBackKey.TapFront());
        Settle();
        Assert.True(panel.m_kObjTarget.Active);
        Assert.Equal(target, panel.GetRuneInfo(UIRuneSmriti.ERuneSelectType.ERST_Target)?.Guid);

        // Another window cuts the show short; nothing of it is left in the way.
        panel.m_kCollider.Owner.SetActive(true);
        Runes.IncreaseDirtyFlag(ItemDataTypeIndex.IDTI_RuneSmritiSuccess);
        Tick(10, 0.1f);
        Assert.False(panel.m_kObjTarget.Active);
        Manager.ShowUI(FULLSCREENUI.UI_School, 0, 0);
        Settle();
        Assert.False(panel.Owner.ActiveInScene);
        Manager.CloseUI(FULLSCREENUI.UI_School);
        Settle();
        Assert.Equal((true, true, false), (panel.Owner.ActiveInScene, panel.m_kObjTarget.Active, panel.m_kCollider.Owner.Active));

        int Value(int guid) => Runes.GetOneRune(guid)!.SecondAttr.get_value(key);
    }

    /// <summary>It would lie over the work.</summary>
    [Fact]
    public void TheBagStaysAwayWhileARuneIsWorkedOnAlsoAfterALookAtTheMarket()
    {
        OpenBag();
        var rune = Listed[0].Guid;
        Manager.ShowUI(FULLSCREENUI.UI_RuneOperation, 0, 0)?.Get<UIRuneOperation>()?.SetRune(rune);
        Settle();
        Manager.ShowUI(FULLSCREENUI.UI_SMarket, 0, 0);
        Settle();
        Manager.CloseUI(FULLSCREENUI.UI_SMarket);
        Assert.False(Bag.Owner.Active);
        Manager.CloseUI(FULLSCREENUI.UI_RuneOperation);
        Assert.True(Bag.Owner.Active);
    }

    [Fact]
    public void APlanIsWornAtOnceAndTheLastCanBeDeleted()
    {
        OpenBag();
        Tap(nameof(UIRuneMain.m_kBtnPlan));
        Settle();
        Tap("UIRunePlanItem[1].m_kBtnApply");
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.Equal("Storm", Bag.m_kLabPlan.text);
        Assert.All(Runes.GetRuneTroopInfo(0)!.RuneList, static guid => Assert.NotEqual(0, guid));

        // Changed, it isn't worn any more. The name that the game proposes is one that it takes.
        var worn = SYSRunePlan.Instance().GetPlanFormTroopID(0)!;
        var changed = new RunePlanData { ID = worn.ID, troopID = worn.troopID };
        changed.SetName(ConstString.LanFormat("UI_Rune_Plan_Title", RuneRules.MostPlans));
        changed.runeInfo.RuneList[0] = worn.runeInfo.RuneList[0];
        changed.UpdateInfo();
        SYSRunePlan.Instance().SavePlan(changed);
        Settle();
        Assert.Equal("", SYSInfoSystem.Instance().CheckContent(changed.planName, 1, RuneRules.LongestPlanName) ?? "");
        Assert.Contains(SYSRunePlan.Instance().GetAllRunePlan(), plan => plan.planName == changed.planName);
        Assert.All(Scenes.All<UIRunePlanItem>().Where(static row => row.Owner.ActiveInScene),
            static row => Assert.True(row.m_kBtnApply.Active));

        for (var left = SYSRunePlan.Instance().GetAllRunePlan().Count; left > 0; left--)
        {
            Tap("UIRunePlanItem[0].m_kBtnDelete");
            Settle();
            Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
            Settle();
            Assert.Equal(left - 1, SYSRunePlan.Instance().GetAllRunePlan().Count);
        }
    }

    [Fact]
    public void WhatWasChangedInAPlanIsGivenUpOnlyAfterAWord()
    {
        OpenBag();
        TapAndSettle(nameof(UIRuneMain.m_kBtnPlan), "UIRunePlanItem[1].m_kLabTitle", "m_kBtnAlter", "UIRuneIcon[3].m_kObjIcon");

        // The back key closes the rune's tip, and not the plan below it. The rune stays chosen until its next tap.
        Assert.True(UIBackKey.TapFront());
        Settle();
        TapAndSettle("UIRuneIcon[3].m_kObjIcon", "UIRuneIcon[3].m_kObjIcon", "UIRuneTip[0].m_kBtnEquip");
        foreach (var leave in new[] { static () => Tap("Rune_Recycle"), static () => Tap("UITitle.m_kBtnClose") })
        {
            leave();
            Settle();
            Assert.Contains(Texts(), static text => text.Contains("Leave without saving the plan?", StringComparison.Ordinal));
            TapAndSettle(nameof(UIMessageBoxConfirm.m_cancelBtn));
            Assert.True(Bag.m_kRunePlan.Owner.ActiveInScene);
        }
    }

    /// <summary>Runes open before the road, and their window leads to it.</summary>
    [Fact]
    public void AClosedRoadSaysSo()
    {
        Play(Beginner);
        SYSRuneLevel.Instance().ShowRuneLevel((int)FULLSCREENUI.UI_Rune_System);
        Assert.Null(Manager.GetUIObject(FULLSCREENUI.UI_RuneLevel).OrNull());
        Assert.Equal("The Rune Road is not open yet.", SYSInfoSystem.Instance()._toasts.Last().Text);
    }

    [Fact]
    public void ASweepTakesThePlayerAlongTheRoad()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_RuneLevel, 0, 0);
        Settle();
        var road = Window<UIRuneLevel>(FULLSCREENUI.UI_RuneLevel);
        Assert.Equal((12, 27), (road.GetCurIndex(), road.GetMaxLevel()));
        Assert.Equal("Resets left: 3", road.m_kLabResetCount.text);

        Tap("m_kBtnRepeat");
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Settle();
        Assert.True(road.GetCurIndex() > 12);

        SYSRuneLevel.Instance().OnReqResetRuneLevel();
        Settle();
        Assert.Equal((0, 27, "Resets left: 2"), (road.GetCurIndex(), road.GetMaxLevel(), road.m_kLabResetCount.text));

        // The choice to take weak finds apart stands on this road, and holds for no other.
        SYSInfoSystem.Instance().SetDecomposeFlag(true, ERewardType.RT_Rune, FULLSCREENUI.UI_RuneLevel);
        Assert.Equal([0, 1], new[] { RuneType.Hundred, RuneType.Kyushu }.Select(static type =>
        {
            var runes = Runes.GetRuneList().Count;
            SYSRuneLevel.Instance().m_Type = type;
            SYSRuneLevel.Instance().OnReqDirectlyPass();
            Settle();
            return Runes.GetRuneList().Count - runes;
        }));
    }

    /// <summary>It costs the player his place, and later on diamonds.</summary>
    [Fact]
    public void ToBeginAnewIsOnlyAdvisedWhenItHelps()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_RuneLevel, 0, 0);
        Settle();
        var road = Window<UIRuneLevel>(FULLSCREENUI.UI_RuneLevel);
        Assert.Equal((true, false), Dots());

        road.m_kLevelInfo!.iFailCount = 3;
        road.RefreshUI(false);
        Assert.Equal((false, true), Dots());

        SYSRuneLevel.Instance().OnReqResetRuneLevel();
        Settle();
        Assert.Equal((false, false), Dots());

        (bool, bool) Dots() => (IsCalling(road.m_kBtnFight), IsCalling(road.m_kBtnReset));

        static bool IsCalling(SceneObject button) => UIPromptManager.PromptOf(button) is { Active: true };
    }

    [Fact]
    public void NoSwordsStayWhenTheRoadIsLeftDuringAPass()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_RuneLevel, 0, 0);
        Settle();
        Tap("m_kBtnDirectlyPass");
        Settle();
        Tap(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Tick(5, 0.02f);
        Assert.True(HasSwords());
        Manager.CloseUI(FULLSCREENUI.UI_RuneLevel);
        Settle();
        Assert.False(HasSwords());

        static bool HasSwords() =>
            Scenes.TopLevel.Any(static thing => thing.Name.Contains("Auto_Fight", StringComparison.Ordinal));
    }

    private static int Dust() => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_NORMAL, 60);

    private void OpenBag()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Rune_System, 0, 0);
        Settle();
    }
}
