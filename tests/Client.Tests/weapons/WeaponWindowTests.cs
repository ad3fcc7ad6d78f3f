using System.Globalization;
using Client.Tests.city;
using Engine;
using Shared;
using velmorprotocol;
using Widgets;
using Xunit;

namespace Client.Tests.weapons;

public sealed class WeaponWindowTests : MainScreenTest
{
    private const int Toll = 104;
    private const int FirstLevelForBlood = 6;

    private static SYSMagicWeapon Weapons => SYSMagicWeapon.Instance();

    private static UIWeaponMain List => Window<UIWeaponMain>(FULLSCREENUI.UI_Weapon);

    private static string?[] Shown =>
        [.. Scenes.All<UIMagicWeapon>().Where(static row => row.Data is not null && row.Owner.ActiveInScene)
            .OrderBy(static row => row.RealIndex).Select(static row => row.GetWeapon()!.GetName())];

    [Fact]
    public void TheListOpensOnTheStrongestAndShowsOneKindAtATime()
    {
        OpenList();
        var strongest = Weapons.GetMagicWeapon(SYSBuduiSystem.Instance().Troops[1].magicweaponguid)!;
        Assert.Equal(strongest.GetName(), Shown[0]);
        Assert.StartsWith(strongest.GetName()!, List.m_kWeaponDetail.m_kName.text);
        Assert.All(Weapons.GetMagicWeaponList().Values.Where(weapon => Shown.Contains(weapon.GetName())),
            weapon => Assert.Equal(strongest.GetQuality(), weapon.GetQuality()));

        // A second tap deselects the row, but its weapon can still be read.
        Scenes.All<UIMagicWeapon>().First(static row => row.Data is not null && row.Owner.ActiveInScene && row.RealIndex == 0)
            .Owner.Name = "Strongest";
        TapAndWait("Strongest");
        Assert.Equal((-1, true, false),
            (List.m_kUIDragPanel.GetSelectedIndex(), List.m_kWeaponDetail.Owner.Active, List.m_kObjNoChoice.Active));

        var passive = strongest.GetUltraAttr(0);
        List.m_kWeaponDetail.SetUpgradeExp(new() { [passive] = 40, [passive + 1000] = 7 });
        Assert.Equal(40, List.m_kWeaponDetail.GetUpgradeExp());

        TapAndWait("Quality1");
        Assert.NotEmpty(Shown);
        Assert.All(Scenes.All<UIMagicWeapon>().Where(static row => row.Data is not null && row.Owner.ActiveInScene),
            static row => Assert.Equal(1, row.GetWeapon()!.GetQuality()));
        TapAndWait("ByType");
        TapAndWait("Type4");
        Assert.All(Scenes.All<UIMagicWeapon>().Where(static row => row.Data is not null && row.Owner.ActiveInScene),
            static row => Assert.Equal(4, row.GetWeapon()!.GetWeaponType()));
        TapAndWait("Type6");
        Assert.NotEmpty(Shown);
        Assert.All(Scenes.All<UIMagicWeapon>().Where(static row => row.Data is not null && row.Owner.ActiveInScene),
            static row => Assert.Equal(0, row.GetWeapon()!.GetWeaponType()));
        Assert.StartsWith($"{Weapons.GetMagicWeaponList().Values.Count(static weapon => weapon.GetWeaponType() == 0)}/",
            List.m_kPanelFilter.m_kLabCount.text, StringComparison.Ordinal);

        TapAndWait("BySkill");
        var skill = Scenes.All<UIWeaponPassiveFilterItem>().First(static row =>
            row.Owner.ActiveInScene && row.m_kLabName.text == "Bold");
        skill.Owner.Name = "Bold";
        TapAndWait("Bold");
        Assert.Equal("Bold", List.m_kPanelFilter.m_kLabPassive.text);
        TapAndWait("OtherSkill");
        Assert.Equal("Bold", Scenes.All<UIWeaponPassiveFilterItem>()
            .Single(static row => row.Owner.ActiveInScene && row.m_kSpriteBg.Sprite == "Button_Weapon_S03_Tex").m_kLabName.text);
    }

    [Fact]
    public void AFreeWeaponIsGivenToACommanderWhoBearsItsType()
    {
        OpenList();
        TapAndWait("Quality1");
        var row = Scenes.All<UIMagicWeapon>().First(static row => row.Data is not null && row.Owner.ActiveInScene
            && Bearers(row.GetWeapon()!) is var able && able.Contains(true) && able.Contains(false));
        if (row.RealIndex > 0)
        {
            row.Owner.Name = "Chosen";
            TapAndWait("Chosen");
        }

        var (knife, bears) = (row.GetWeapon()!, Bearers(row.GetWeapon()!));
        Assert.Equal(-1, Weapons.GetMagicWeaponPosition(knife.Guid, true));

        Give(bears.IndexOf(false));
        Assert.Equal(-1, Weapons.GetMagicWeaponPosition(knife.Guid, true));
        Give(bears.IndexOf(true));
        Assert.Equal(bears.IndexOf(true), Weapons.GetMagicWeaponPosition(knife.Guid, true));

        static List<bool> Bearers(MagicWeapon weapon) => [.. SYSBuduiSystem.Instance().Troops.Select(troop =>
            Weapons.CanCardEquipWeapon(SYSCardSystem.Instance().FindOneCard(troop.commandercardguid)?.CsvCard?.arrWeaponType,
                weapon.Guid))];

        static void Give(int troop)
        {
            TapAndWait("GiveWeapon");
            TapAndWait($"Bearer{troop + 1}");
        }
    }

    [Fact]
    public void AWeaponStaysChosenWhenItsQualityRises()
    {
        OpenList();
        var weapon = Weapons.GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll);
        List.OnWeaponTurned(weapon.Guid);
        Settle();
        TapAndWait("Improve");
        for (var formula = 11; formula <= 13; formula++)
        {
            Weapons.Recast(weapon.Guid, formula);
            Settle();
        }

        Assert.True(weapon.GetQuality() > WeaponStages.Gold);
        Scenes.All<UIWeaponOperation>().Single().OnTitleReturn();
        Settle();
        Assert.Equal(weapon.Guid, List.m_kWeaponDetail.GetSelectedWeapon()?.Guid);
    }

    [Fact]
    public void TheWayToWhatIsShortLeadsFromTheImprovedWeaponToTheSpareOnes()
    {
        OpenList();
        TapAndWait("Improve");
        var lore = SYSInfoSystem.Instance().GetResSourceList(ERewardType.RG_PSKILL_EXP, 0).Single();
        Manager.ShowUI(lore.uiType, lore.nParam1, lore.nParam2);
        Settle();
        Assert.True(List.m_kPanelRecycle.ActiveInScene);
        Assert.DoesNotContain(Scenes.All<UIWeaponOperation>(), static page => page.Owner.ActiveInScene);
    }

    [Fact]
    public void TheWeaponToGiveIsTurnedToOrTakenFromATroop()
    {
        OpenList();
        TapAndWait("GiveWeapon");
        TapAndWait("Carried3");
        Assert.Equal(SYSBuduiSystem.Instance().Troops[2].magicweaponguid, Chosen());
        Assert.Equal(Chosen(), Wheel()[0].GetGuid());

        TapAndWait("ToGive1");
        Assert.Equal((Wheel()[1].GetGuid(), -1), (Chosen(), Weapons.GetMagicWeaponPosition(Chosen(), true)));
        Assert.Contains(Weapons.GetMagicWeapon(Chosen())!.GetName(), Shown);

        static int Chosen() => List.m_kWeaponDetail.GetSelectedWeapon()!.Guid;
        static List<UIWeaponSelectListItem> Wheel() => [.. Scenes.All<UIWeaponSelectListItem>()
            .Where(static row => row.Owner.ActiveInScene).OrderByDescending(static row => row.Transform.Position.Y)];
    }

    [Fact]
    public void WhatIsShortIsNamedBeforeAnythingIsSent()
    {
        Play("demo");
        var weapon = Weapons.GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll);
        weapon.SetEnhanceLev(FirstLevelForBlood - 1);
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, weapon.Guid, 0);
        Settle();
        var assets = PlayerData.Instance().GetDataObject<SCDataMyAssets>(DataTypeIndex.DTI_Base_Assets)!;
        assets.nBlood = 0;
        TapAndWait("WeaponTab2");
        Says("Enhance", "Not enough blood jade.");
        assets.cardsoul = 0;
        Says("Enhance", "Not enough general souls.");
        TapAndWait("WeaponTab1");
        Says("Recast", "Not enough general souls.");

        static void Says(string button, string notice)
        {
            Tap(button);
            Assert.Equal(notice, SYSInfoSystem.Instance()._toasts.Last().Text);
            Array.ForEach(Scenes.All<UITip>(), static tip => Scenes.Destroy(tip.Owner));
            Settle();
        }
    }

    [Fact]
    public void WhoCannotEnhanceYetReadsWhatOpensIt()
    {
        Play("early");
        Command($"give {(int)ERewardType.RT_Weapon} {Toll} 1");
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, Weapons.GetMagicWeaponList().Keys.First(), 0);
        Settle();
        Scenes.All<UIWeaponOperation>().Single()
            .OnChangePanel(null, (int)UIWeaponOperation.EWeaponOperationUIType.EWOUT_Upgrade);
        Assert.Contains(CSVSystemLimit.Instance().GetItem((int)ELimitIndex.LI_WeaponUpgrade)!.strOpenDesc,
            SYSInfoSystem.Instance()._toasts.Last().Text);
    }

    [Fact]
    public void DecomposingGivesWhatWasShownAndLeavesOutWhatIsWornOrLocked()
    {
        // Going to the other page and back keeps the filter, and starts the list from its top.
        OpenList();
        TapAndWait("Quality3");
        var first = List.m_kWeaponDetail.GetSelectedWeapon();
        Scenes.All<UIMagicWeapon>().First(static row => row.Data is not null && row.Owner.ActiveInScene && row.RealIndex == 1)
            .Owner.Name = "Second";
        TapAndWait("Second");
        Assert.NotEqual(first, List.m_kWeaponDetail.GetSelectedWeapon());
        TapAndWait("Recycle");
        TapAndWait("Detail");
        Assert.Equal(first, List.m_kWeaponDetail.GetSelectedWeapon());
        TapAndWait("Recycle");
        TapAndWait("CheckAll");
        var kept = Weapons.GetMagicWeaponList().Values.Where(static weapon =>
            weapon.GetLockState() || Weapons.GetMagicWeaponPosition(weapon.Guid, false) >= 0)
            .Select(static weapon => weapon.Guid).ToList();
        var shown = List.m_kRecycleGrid.Owner.GetAllBelow<UIResIcon>(false)
            .Sum(static icon => int.Parse(icon.m_kLabResCount!.text.Trim('x'), CultureInfo.InvariantCulture));
        var (held, essence) = (Weapons.GetMagicWeaponList().Count, Essence());
        Assert.True(shown > 0);

        TapAndWait("Decompose");
        TapAndWait("m_confirmBtn");
        Assert.Equal(essence + shown, Essence());
        Assert.True(Weapons.GetMagicWeaponList().Count < held);
        Assert.All(kept, static guid => Assert.NotNull(Weapons.GetMagicWeapon(guid)));

        static int Essence() => CSVMagicWeaponPassiveSkillClient.Instance().m_kItems.Keys
            .Sum(static type => SYSInfoSystem.Instance().GetResourceNum(ERewardType.RG_PSKILL_EXP, type));
    }

    [Fact]
    public void AnotherPlayersWeaponShowsItsOwnValuesWhateverNumberItHasHere()
    {
        Play("demo");
        var own = Weapons.GetMagicWeaponList().Values.First(static weapon => weapon.SpiritSkillZhanli > 0);
        var record = Weapons.FillWeaponProto(own)!;
        Assert.Equal(own.Spirits, Weapons.ParseWeapon(record, true)!.Spirits);

        (record.smeltAttrs, record.spirits) = (null, []);
        var withOwnNumber = Tip();
        record.guid = int.MaxValue;
        Assert.Equal(Tip(), withOwnNumber);

        string Tip()
        {
            var tip = Manager.ShowTip(false, false)!.Get<UITip>()!;
            tip.SetWeapon(Weapons.ParseWeapon(record, true));
            var panel = tip.Owner.GetBelow<UITipWeapon>()!;
            return panel.m_kWuli.text + panel.m_kZhili.text + panel.m_kBingli.text;
        }
    }

    [Fact]
    public void AGoldWeaponGoesTheWholeWayAndEveryStepShowsInItsPower()
    {
        Play("demo");
        var guid = Weapons.GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll).Guid;
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, guid, 0);
        Settle();
        Assert.Equal([false, false, false, false, true, true, true, true],
            Scenes.All<UIWeaponOperationTapItem>().Where(static tab => tab.Owner.Active).OrderBy(static tab => tab.index)
                .Select(static tab => tab.goBlock.Active));

        Rises("Fuse1", "m_confirmBtn");
        foreach (var name in new[] { "Plain", "Carved", "Inlaid" })
        {
            Do(1, "Recast", "m_confirmBtn");
            Assert.StartsWith(name, Weapon().GetName());
        }

        TapAndWait("WeaponTab2");
        var promised = Scenes.All<UIWeaponUpgrade>().Single().m_kValues.m_kNext[^1].text;
        Rises("Enhance");
        Assert.Contains($"]{Power():N0}[", promised);
        Assert.Contains("successful", Scenes.All<UIWeaponOperationNotice>().Single().m_kLabResult.text);
        TapAndWait("EnhanceSeen");

        TapAndWait("WeaponTab3");
        Rises("SmeltUnlock", "m_confirmBtn");
        Assert.DoesNotContain(SYSInfoSystem.Instance()._toasts,
            static toast => toast.Text.Contains("reset", StringComparison.OrdinalIgnoreCase));
        TapAndWait("WeaponTab4");
        Rises("act");
        Do(6, "act", "m_confirmBtn");
        Assert.Equal(1, Weapon().nResonateLevel);
        TapAndWait("WeaponTab5");
        var three = Values();
        Rises("act");
        Assert.All(Values().Zip(three), static value => Assert.True(value.First > value.Second));
        TapAndWait("WeaponTab7");
        TapAndWait("Spirit1");

        var unbound = Power();
        DoubleClick("bind");
        Assert.True(Power() > unbound);
        Rises("raise");

        // Spirits take their share of what the next level adds.
        TapAndWait("WeaponTab2");
        promised = Scenes.All<UIWeaponUpgrade>().Single().m_kValues.m_kNext[^1].text;
        Rises("Enhance");
        Assert.Contains($"]{Power():N0}[", promised);

        MagicWeapon Weapon() => Weapons.GetMagicWeapon(guid)!;
        int Power() => (int)Weapons.GetWeaponZhanli(-1, Weapon());
        List<int> Values() => [.. Scenes.All<UIWeaponOperation>().Single().m_kMainPanelScript.Owner.GetAllBelow<UILabel>(false)
            .Where(static label => label.Owner.Name == "values").Select(static label => int.Parse(label.text, CultureInfo.InvariantCulture))];

        void Do(int tab, params string[] buttons)
        {
            TapAndWait($"WeaponTab{tab}");
            Array.ForEach(buttons, TapAndWait);
            Settle();
        }

        void Rises(params string[] buttons)
        {
            var before = Power();
            Array.ForEach(buttons, TapAndWait);
            Settle();
            Assert.True(Power() > before, $"{buttons[0]}: {before} to {Power()}");
            Assert.True(Within(2, () => Texts().Contains($"{Power():N0}")), $"{buttons[0]}: the window doesn't show the gain");
        }
    }

    [Fact]
    public void AfterTheFirstAnswerEachRollIsSentAtOnceAlsoThatOfATopValue()
    {
        Play("demo");
        var weapon = Weapons.GetMagicWeaponList().Values.First(static weapon => weapon.m_smeltAttrs.m_arr_value_list.Count > 0);
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, weapon.Guid, 0);
        Settle();
        TapAndWait("WeaponTab3");
        TapAndWait("Smelt1");
        TapAndWait(nameof(UIMessageBoxConfirm.m_confirmBtn));
        Tick(12, 0.1f);
        var (top, stones) = (Line(), Stones());
        top.m_value = CSVMagicWeaponSmeltAttr.Instance().GetItem(top.m_key)!.nQdtgMax;
        TapAndWait("Smelt1");
        Assert.Empty(Scenes.All<UIMessageBoxConfirm>());
        Assert.Equal(stones - WeaponPrices.Smelting.Count, Stones());

        stValuePair Line() => Weapons.GetMagicWeapon(weapon.Guid)!.m_smeltAttrs.m_arr_value_list[0];
        static int Stones() => UICost.Held(WeaponPrices.Smelting);
    }

    [Fact]
    public void ASkillOnItsWayShowsItsExperienceAndElseWhatItDoes()
    {
        Play("demo");
        var weapon = Weapons.GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll);
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, weapon.Guid, 0);
        Settle();
        var row = Scenes.All<UIWeaponUltarArrItem>().First(static row => row.m_kUpGrade != null && row.Owner.ActiveInScene);
        var before = weapon.Record.ultraExps![0];
        Assert.Equal((true, false, true, false), With(before));
        Assert.Equal((false, true, true, false), With(before + 1));
        Assert.Equal((true, false, false, true), With(1_000_000));

        (bool Text, bool Bar, bool Button, bool IsFree) With(int experience)
        {
            weapon.Record.ultraExps![0] = experience;
            row.SetData(weapon, 0);
            return (row.m_kSkillDec!.Owner.Active, row.m_kExpBar!.Owner.Active, row.m_kUpGrade!.Active,
                row.m_kLabCost is { Owner.Active: true, m_kCostAmount.text: "0" });
        }
    }

    [Fact]
    public void AClosedOperationOpensOnTheFirstPage()
    {
        Play("demo");
        var guid = Weapons.GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll).Guid;
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, guid, (int)UIWeaponOperation.EWeaponOperationUIType.EWOUT_Spirit);
        Settle();

        var window = Scenes.All<UIWeaponOperation>().Single();
        Assert.Equal([window.panel[0]], window.panel.Where(static page => page.Active));
        Assert.True(Scenes.All<UIWeaponOperationTapItem>().Single(static tab => tab.goSelected.Active).index == 0);
    }

    [Fact]
    public void AWeaponOpensOnTheFirstPageWhereTheLastOneIsClosedToIt()
    {
        OpenList();
        TapAndWait("Improve");
        TapAndWait("WeaponTab6");
        var window = Scenes.All<UIWeaponOperation>().Single();
        Assert.True(window.panel[6].Active);
        window.OnTitleReturn();
        Settle();

        List.OnWeaponTurned(Weapons.GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll).Guid);
        Settle();
        TapAndWait("Improve");
        Assert.Equal([window.panel[0]], window.panel.Where(static page => page.Active));
    }

    [Fact]
    public void AWeaponOfAnotherPlanIsNotCalledFree()
    {
        Play("demo");
        var weapon = Weapons.GetMagicWeaponList().Values.First(static weapon =>
            Weapons.GetMagicWeaponPosition(weapon.Guid, true) < 0 && Weapons.GetMagicWeaponPosition(weapon.Guid, false) >= 0);
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, weapon.Guid, 0);
        Settle();
        Assert.Contains("In another plan", Texts());
    }

    [Fact]
    public void AWeaponThatWasTakenApartAsItFellIsMarked()
    {
        Play("demo");
        var icon = Weapons.GetUIWeaponIcon()!;
        icon.SetWeapon(Weapons.ParseWeapon(new() { csvID = Toll }, false), 0);
        Assert.True(icon.m_kTexDecompose!.Active);
        icon.SetWeaponCsvID(Toll);
        Assert.False(icon.m_kTexDecompose!.Active);
    }

    [Fact]
    public void TheLongestNamesOfWeaponsCanBeRead()
    {
        UseFonts();
        Play("demo");
        var weapon = Weapons.GetMagicWeaponList().Values.Single(static weapon => weapon.CsvID == Toll);
        Manager.ShowUI(FULLSCREENUI.UI_Show_Weapon_Operation, weapon.Guid, 0);
        Settle();
        TapAndWait("WeaponTab1");
        var (recast, title) = (Scenes.All<UIWeaponRecastItem>()[0].m_kName,
            Sight.Labels().Single(label => label.text == WeaponTexts.Title(weapon)));
        var tip = Manager.ShowTip(false, false)!.Get<UITip>()!;
        tip.SetWeapon(weapon);
        var tipTitle = tip.Owner.GetBelow<UITipWeapon>()!.m_kName;
        Assert.Empty(CSVMagicWeaponFormula.Instance().m_kItems.Values.SelectMany(row =>
        {
            (recast.text, title.text, tipTitle.text) = (row.strName, $"{row.strName} +30", $"{row.strName} +30");
            return Blemishes.Of([recast, title, tipTitle]);
        }));
    }

    [Fact]
    public void WhatWentWhileTheLineWasLostIsGoneAfterTheNextLogin()
    {
        Play("demo");
        var (weapons, runes, plans) = (Weapons.GetMagicWeaponList(), SYSRuneSystem.Instance().GetRuneList(), SYSRunePlan.Instance());
        var held = (weapons.Count, runes.Count);
        while (plans.GetPlanFormID(0) is { } plan)
        {
            plans.DeletePlan(plan);
            Settle();
        }

        (weapons[-1], runes[-1]) = (weapons.Values.First(), runes.Values.First());
        plans.OnSyncSuits([new() { iGuid = [0, 0, 0, 0, 0, 0] }]);
        Game.GetConnector()!.Disconnect();
        (Game.IsPlayerEnter, Game.m_bLoadingScene) = (false, true);
        net.LocalLogin.Enter(Game, Game.Host!, "demo", Within);
        Assert.Equal(held, (weapons.Count, runes.Count));
        Assert.Empty(plans.GetAllRunePlan());
    }

    private static void TapAndWait(string name)
    {
        Tap(name);
        Settle();
    }

    private void OpenList()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Weapon, 0, 0);
        Settle();
    }
}
