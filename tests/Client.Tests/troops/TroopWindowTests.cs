/*
 * Drives the troop, plan and battle formation windows on a loaded account and checks that what the
 * widgets show agrees with what SYSBuduiSystem holds. Each test starts with OpenTroops or Play,
 * which loads the account the expected values depend on. It then taps objects by name, letting the
 * scene settle before it reads anything. Rows without a handy name are renamed first so that a tap
 * can find them.
 */
using Client.Tests.city;
using Engine;
using Shared;
using Xunit;

namespace Client.Tests.troops;

public sealed class TroopWindowTests : MainScreenTest
{
    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static UIBudui Troops => Window<UIBudui>(FULLSCREENUI.UI_BUDUI);

    /// <summary>
    /// Reads the guid from the card on screen, not from the system, so comparing it with
    /// Army.GetTroopGuid tests that the two agree.
    /// </summary>
    private static int OnTheBigCard => Troops.m_kPanelTroop.GetBelow<UIPlayerCard>(true)!.GetGuid();

    [Fact]
    public void ASecondTapOnATroopOffersOtherCommanders()
    {
        OpenTroops("demo");
        Assert.Equal(("Plan 1", Army.GetTroopGuid(0)), (Troops.m_kLabTroopName.text, OnTheBigCard));
        // Object names count from one and GetTroopGuid from zero, so Troop3 is index 2.
        TapAndWait("Troop3");
        Assert.Equal(Army.GetTroopGuid(2), OnTheBigCard);

        // The first tap only selected the troop; the same tap on the troop already shown opens the
        // picker.
        TapAndWait("Troop3");
        var offered = Scenes.All<UICardSelect>().Single().GetCardList();
        Assert.DoesNotContain(Army.GetTroopGuid(0), offered);
        Pick(offered[0]);
        Assert.Equal((offered[0], offered[0]), (Army.GetTroopGuid(2), OnTheBigCard));
    }

    [Fact]
    public void OneKeyGivesEveryTroopAnAttendantOfItsOwn()
    {
        OpenTroops("demo");
        TapAndWait(nameof(UIBudui.m_kSuiCongBt));
        var followers = Troops.m_kPanelSuiCong;
        Assert.Contains(NameOf(Army.Troops[0].xianfengcardguid), followers.m_kCoopDesc[0].text);
        // The first three places are filled and show no plus; only the fourth, the attendant's, is
        // still open.
        Assert.Equal([false, false, false, true], followers.m_sprAddCard.Select(plus => plus.Owner.Active));

        TapAndWait("AutoFollowers");
        // A guid of 0 means an empty place. Those are dropped, since two of them would count as a
        // duplicate below.
        var attendants = Army.Troops.Select(troop => troop.CardIn(ETroopRoles.TR_Maid)).Where(guid => guid != 0).ToList();
        Assert.Distinct(attendants);
        // With one attendant or none the distinctness check would pass without proving anything.
        Assert.True(attendants.Count > 1);
        Assert.Contains(NameOf(attendants[0]), followers.m_kCoopDesc[3].text);
    }

    [Fact]
    public void AWeaponIsTakenOffAndChosenAgain()
    {
        OpenTroops("demo");
        TapAndWait(nameof(UIBudui.m_kEquipBt));
        // The weapon is kept here because the troop's magicweaponguid becomes 0 once it is taken
        // off, and its guid is needed to find it again.
        var (detail, weapon) =
            (Troops.m_kPanelWeaponDetail, SYSMagicWeapon.Instance().GetMagicWeapon(Army.Troops[0].magicweaponguid)!);
        Assert.StartsWith(weapon.GetName(), detail.m_kName.text);
        Assert.EndsWith($"]{weapon.GetBaseAttr(1)}[-]", detail.m_kLabAttrs[2].text);

        TapAndWait("ChangeWeapon");
        Assert.True(Scenes.All<UIWeaponList>().Single().m_DequipLabel.Active);
        // Confirming with no other row tapped takes off the weapon the troop is wearing.
        TapAndWait("ConfirmWeapon");
        Assert.Equal((0, true), (Army.Troops[0].magicweaponguid, Troops.m_kBtnDefaultWeaponObj.Active));

        TapAndWait("ChangeWeapon");
        // Rows can be without data, so that is checked before the weapon is asked for.
        Scenes.All<UIMagicWeapon>().First(row => row.Data is not null && row.GetWeapon()?.Guid == weapon.Guid).Owner.Name =
            "Wanted";
        Array.ForEach(["Wanted", "ConfirmWeapon"], TapAndWait);
        Assert.Equal((weapon.Guid, true), (Army.Troops[0].magicweaponguid, detail.Owner.Active));
    }

    [Fact]
    public void AnEmptyPlaceCallsWhereverItIsOpen()
    {
        OpenTroops("early");
        Assert.Equal((true, true), (IsCalling(Troops.m_kEquipBt), IsCalling(Troops.m_kSuiCongBt)));

        static bool IsCalling(Component button) => button.Owner.GetBelow<UIPrompt>() is not null;
    }

    [Fact]
    public void AnEmptyPlanIsTakenIntoUseAndGetsItsFirstCommander()
    {
        OpenTroops("demo");
        TapAndWait(nameof(UIBudui.m_kBtnChangeTroop));
        var plans = Window<UIBuduiPlan>(FULLSCREENUI.UI_ChangeTroop).m_kGrid.Owner.GetAllBelow<UIBuduiPlanItem>(false);
        Assert.Equal([0], plans.Index().Where(plan => plan.Item.m_kObjSelect.Active).Select(plan => plan.Index));
        // Ten plans are listed: the first three have no notice, and the spread of seven false
        // values stands for the rest.
        Assert.Equal([true, true, true, .. new bool[7]], plans.Select(plan => plan.m_kLabNotice.text == ""));

        // This goes straight to the system without a tap, so it needs its own Settle before the
        // rows are read. Index 3 is the plan titled Plan 4.
        Army.OnReqChangePlan(3);
        Settle();
        Assert.True(plans[3].m_kObjSelect.Active);
        TapAndWait("ClosePlans");
        Assert.Equal(("Plan 4", true), (Troops.m_kLabTroopName.text, Troops.m_kObjNoTroop.Active));

        TapAndWait("ChooseCommander");
        var best = Scenes.All<UICardSelect>().Single().GetCardList()[0];
        Pick(best);
        Assert.Equal((best, false), (OnTheBigCard, Troops.m_kObjNoTroop.Active));
    }

    [Fact]
    public void APlanIsChosenToDefendAndThePlanInUseStays()
    {
        OpenTroops("demo");
        TapAndWait(nameof(UIBudui.m_kBtnChangeTroop));
        var window = Window<UIBuduiPlan>(FULLSCREENUI.UI_ChangeTroop);
        var defences = window.m_kDefendGrid.Owner.GetAllBelow<UIBuduiDefendPlanItem>(false);
        (defences[0].m_kBtnChange.Name, window.m_kGrid.Owner.GetAllBelow<UIBuduiPlanItem>(false)[2].Owner.Name) =
            ("Arena", "Third");
        TapAndWait("Arena");
        // The highlight marks the defence being set, so the next tap on a plan goes to that
        // defence and does not switch the plan in use.
        Assert.Equal([true, false, false], defences.Select(row => row.m_kHighLight.Active));

        TapAndWait("Third");
        Assert.Equal(("Plan 3", 2), (defences[0].m_kLabPlanName.text, Army.GetDefendPlanIndex(EBattleType.EBT_Arena_PVP)));
        Assert.Equal((0, false), (Army.GetUsingPlan(), window.m_kCloseChange.Active));
    }

    [Fact]
    public void TheCommanderListFillsAnEmptyTroopAndClosesOnALedOne()
    {
        Play("demo");
        // A guid of 0 removes the commander, leaving the second troop empty before the list is
        // built.
        Army.SaveAndSend_TroopsRoleChanged(1, ETroopRoles.TR_Chief, 0);
        var list = TVG.ResourceMgr.SyncLoadResource("Prefab/UI_CommanderSelect_Prefab", true, false)!
            .Get<UIBuduiCommanderSelect>().PlaceUnder(Screen.Owner)!;
        Settle();
        var rows = list.m_kWujiangItemParent.GetAllBelow<UIBuduiWarriorItem>(false);
        // Five rows are laid out downwards 104 apart, from 486 to 70.
        Assert.Equal([486f, 382, 278, 174, 70], rows.Select(row => row.Transform.LocalPosition.Y));
        Assert.Equal([false, true, false, false, false], rows.Select(row => row.m_kNotObj.Active));

        rows[1].Owner.Name = "Second";
        TapAndWait("Second");
        var best = Scenes.All<UICardSelect>().Single().GetCardList()[0];
        Pick(best);
        Assert.StartsWith(NameOf(best) + "\nLv. ", rows[1].m_lblWarriorName.text);
        // The same tap that opened the picker while the troop was empty now closes the list,
        // because the troop has a commander.
        TapAndWait("Second");
        Assert.False(list.Owner.Active);
    }

    [Fact]
    public void ABeginnerSeesHisClosedTroopsLocked()
    {
        OpenTroops(Beginner);
        // Index 4 here and Troop5 below are the same troop; tapping it must neither open a picker
        // nor move the selection off the first troop.
        Assert.Equal("none", Troops.m_kWarriorSpriteList[4].Sprite);
        TapAndWait("Troop5");
        Assert.Empty(Scenes.All<UICardSelect>());
        Assert.Equal(Army.GetTroopGuid(0), OnTheBigCard);
    }

    [Fact]
    public void TwoTroopsChangePositionsInABattleFormation()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Battle_Formation, 0, 0);
        Settle();
        var window = Window<UIBattleFormation>(FULLSCREENUI.UI_Battle_Formation);
        var seats = window.m_kGridSeats.Owner.GetAllBelow<UIBattleFormationSeat>(false);
        var formations = window.m_kGrid.Owner.GetAllBelow<UIBattleFormationItem>(false);
        (formations[1].Owner.Name, seats[0].Owner.Name, seats[2].Owner.Name) = ("Second", "First seat", "Third seat");
        Array.ForEach(["Second", "First seat", "Third seat", "SaveFormation"], TapAndWait);

        // Each entry is a seat and its value is the troop index plus one. Seats 0 and 2 have
        // swapped, so seat 0 holds 3, which is troop index 2.
        Assert.Equal([3, 2, 1, 4, 5], Army.GetCurTroopData()!.battle_formation_pos!);
        Assert.Equal(NameOf(Army.GetTroopGuid(2)), seats[0].m_kLabGeneral.text);
        Assert.Equal([false, true, false, false], formations.Select(row => row.m_kObjInUse.Active));
    }

    [Fact]
    public void AnEmptyPositionAsksForOneOfTheCommanders()
    {
        Play("demo");
        Army.SaveAndSend_TroopsRoleChanged(4, ETroopRoles.TR_Chief, 0);
        Settle();
        Manager.ShowUI(FULLSCREENUI.UI_Battle_Formation, 0, 0);
        Settle();
        var window = Window<UIBattleFormation>(FULLSCREENUI.UI_Battle_Formation);
        var seats = window.m_kGridSeats.Owner.GetAllBelow<UIBattleFormationSeat>(false);
        seats[4].Owner.Name = "Last seat";
        TapAndWait("Last seat");
        Scenes.All<UIBuduiWarriorItem>()[1].Owner.Name = "Second commander";
        TapAndWait("Second commander");
        Assert.Empty(Scenes.All<UIBuduiCommanderSelect>());
        TapAndWait("SaveFormation");

        // Troop 2 moved from the second seat to the last, leaving 0 for an empty seat. Number 5 is
        // missing because that troop lost its commander above.
        Assert.Equal([1, 0, 3, 4, 2], Army.GetCurTroopData()!.battle_formation_pos!);
        Assert.Equal(NameOf(Army.GetTroopGuid(1)), seats[4].m_kLabGeneral.text);
    }

    [Fact]
    public void AFormationIsRaisedForItsPriceAndThenTakesAnother()
    {
        Play("demo");
        Manager.ShowUI(FULLSCREENUI.UI_Battle_Formation, 0, 0);
        Settle();
        TapAndWait("TrainFormations");
        var rows = Scenes.All<UIFormationLevels>().Single().m_kGrid.Owner.GetAllBelow<UIFormationLevelItem>(false);
        Assert.Equal(("Two Banks  Level 3", "Open Fan  Not learned"), (rows[0].m_kLabName.text, rows[4].m_kLabName.text));
        Assert.False(rows[0].m_kBtnBind.Active);

        var sheets = new Reward(ERewardType.RG_BATTLE_FORMATION_BOOK, 1, 0);
        // Counted before the raises, as the price is checked as a difference: two raises, from
        // level 3 to 5, use 20 + 25 = 45 sheets.
        var held = UICost.Held(sheets);
        TapAndWait("UIFormationLevelItem[0].m_kBtnRaise");
        TapAndWait("UIFormationLevelItem[0].m_kBtnRaise");
        Assert.Equal(("Two Banks  Level 5", held - 20 - 25), (rows[0].m_kLabName.text, UICost.Held(sheets)));
        // The bind button was hidden at level 3 and can be tapped now that the formation has
        // reached level 5.
        TapAndWait("UIFormationLevelItem[0].m_kBtnBind");
        Assert.StartsWith("Bound: The Heron", rows[0].m_kLabBound.text);
    }

    private static string NameOf(int guid) => SYSCardSystem.Instance().FindOneCard(guid)!.Name();

    /// <summary>
    /// Settling after the tap lets its effects reach the windows before the caller asserts or taps
    /// again.
    /// </summary>
    private static void TapAndWait(string name)
    {
        Tap(name);
        Settle();
    }

    /// <summary>
    /// Needs an open picker that lists this guid; First throws otherwise. Items whose data is not
    /// an Entry become null in the cast and are passed over.
    /// </summary>
    private static void Pick(int guid)
    {
        Scenes.All<UICardSelectItem>().First(item => (item.Data as UICardSelect.Entry)?.Id == guid).Owner.Name = "Wanted";
        TapAndWait("Wanted");
        TapAndWait("PickerConfirm");
    }

    /// <summary>
    /// Must run before Troops is read, since that property looks up the open window on each use.
    /// </summary>
    private void OpenTroops(string account)
    {
        Play(account);
        Manager.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0);
        Settle();
    }
}
