using System.Numerics;
using Client.Tests.battle;
using Client.Tests.battle_view;
using Engine;
using Server;
using Shared;
using Widgets;
using Xunit;
using Desc = velmorprotocol.WarriorDesc;

namespace Client.Tests.troops;

/// <summary>The formation scene and its screen, filled by a real server.</summary>
public sealed class FormationTests : FieldTest
{
    private const int Level = 20;
    private const int RainyLevel = 40;
    private const int TwoLines = 76;

    private readonly Host _host;

    public FormationTests()
    {
        _host = net.LocalLogin.StartServer(Errors);

        // The test makes the scene itself.
        Game.m_bLoadingScene = true;
        Errors.Expect("[scene is loading]");
        net.LocalLogin.Enter(Game, _host, "demo", Within);
        Settle();
    }

    private static SYSBuduiSystem Army => SYSBuduiSystem.Instance();

    private static SYSBuzhen Formation => SYSBuzhen.Instance();

    private static List<Desc> Own => Formation.GetBuzhenWarriors(ESide.SIDE_Red);

    private static UIBuzhenNew Screen => Scenes.All<UIBuzhenNew>().Single();

    public override void Dispose()
    {
        Game.GetConnector()!.Disconnect();
        _host.Dispose();
        base.Dispose();
    }

    [Fact]
    public void ATroopIsDraggedToAFreeCellOnlyAndTheServerKeepsItsPlaceAndTactic()
    {
        FormUp();
        var (start, neighbour, free) = (PlaceOf(Own[0]), PlaceOf(Own[1]), FormationField.Troops().CentreOf(3, 5));
        Drag(start, neighbour);
        Assert.Equal((start, neighbour), (PlaceOf(Own[0]), PlaceOf(Own[1])));
        Drag(start, free);
        Assert.Equal(0, Vector2.Distance(free, PlaceOf(Own[0])), 0.01);

        // Let go outside the window, it goes back.
        Drag(free, FormationField.Troops().CentreOf(3, 7), free with { Y = 500 });
        Assert.Equal(0, Vector2.Distance(free, PlaceOf(Own[0])), 0.01);
        Assert.Contains(SYSCardSystem.Instance().FindOneCard(Army.GetTroopGuid(0))!.Name(), Screen.m_kLabTacticOf.text);

        Tap("m_kZhanfaBtnList[1]");
        var name = Screen.m_kZhanfaBtnList[1].m_kLabName.text;
        Screen.SavePosition();
        Settle();
        Assert.Equal(0, Vector2.Distance(free, FormationField.ToBattle(new(Army.Troops[0].fx, Army.Troops[0].fy))), 0.01);
        Assert.Equal(name, CSVZhanfa.Instance().GetItem(Army.Troops[0].zhanfa)!.strOpName);
    }

    /// <summary>A plate is wider than a cell.</summary>
    [Fact]
    public void NamesOfTroopsThatStandCloseLieBesideEachOther()
    {
        Game.UiCamera!.Add<UISingleCamera>().m_kCam = UITouchCamera.main!.camera;
        FormUp();
        for (var troop = 0; troop < 4; troop++)
        {
            Drag(PlaceOf(Own[troop]), FormationField.Troops().CentreOf(2, 3 + troop));
        }

        Drag(PlaceOf(Own[4]), FormationField.Troops().CentreOf(3, 4));
        Tick(30, Step);
        var plates = Scenes.All<UIBuzhenBarItem>().Where(static name => name.Owner.ActiveInScene)
            .Select(static name => ContentBounds.Of(Screen.m_kObjHP.Transform, name.m_kSpriteBg.Transform)).ToList();
        Assert.All(plates, plate => Assert.Single(plates, other => MathF.Abs(plate.Centre.X - other.Centre.X) < plate.Size.X
            && MathF.Abs(plate.Centre.Y - other.Centre.Y) < plate.Size.Y));
    }

    /// <summary>The box would hide the rows to which a troop is dragged.</summary>
    [Fact]
    public void ATacticIsDescribedOnlyWhileItsButtonIsHeld()
    {
        FormUp();
        Drag(PlaceOf(Own[0]), PlaceOf(Own[0]));
        Assert.Equal((true, false), (Screen.m_kObjButtom.Active, Screen.m_kObjEquipDesc.Active));
        var button = UITouchCamera.main!.camera.WorldToScreen(Screen.m_kZhanfaBtnList[1].Transform.Position).AsVector2();
        GameLoop.Input.Press(button);
        Tick(2, Step);
        Assert.True(Screen.m_kObjEquipDesc.Active);
        GameLoop.Input.Release(button);
        Tick(2, Step);
        Assert.False(Screen.m_kObjEquipDesc.Active);
    }

    [Fact]
    public void ATroopThatIsLetGoOverATakenCellStaysInTheLastFreeOne()
    {
        FormUp();
        var free = FormationField.Troops().CentreOf(3, 5);
        Drag(PlaceOf(Own[0]), free, PlaceOf(Own[1]));
        Assert.Equal(0, Vector2.Distance(free, PlaceOf(Own[0])), 0.01);
    }

    [Fact]
    public void ASoulGeneralIsSavedAlsoAfterTheDefaultOrder()
    {
        foreach (var troop in Enumerable.Range(0, Army.Troops.Count))
        {
            Wire.Send(new velmorprotocol.CSTroopsSetSkillPriority { troopindex = troop, Priority = troop + 1 },
                ProtocolType.CS_REQ_SET_SKILL_PRIORITY);
        }

        Settle();
        var soul = ChooseSoul();
        TapAndWait("m_kBtnSave");
        Assert.Equal(soul, Army.GetJianghunCard(EBattleType.EBT_None, 0));
    }

    [Fact]
    public void ASoulGeneralWhoLostHisTroopDoesNotCostTheSkillOrder()
    {
        var soul = ChooseSoul();
        Array.ForEach(["m_kBtnSkill", "m_kBtnRecommend", "Done"], TapAndWait);
        Army.SaveAndSend_TroopsRoleChanged(Army.Troops.FindIndex(troop => troop.commandercardguid == soul),
            ETroopRoles.TR_Chief, 0);
        Settle();
        TapAndWait("m_kBtnSave");
        Assert.Equal(4, Army.Troops.Count(troop => troop.SkillPriority != 0));
    }

    [Theory]
    [InlineData(EBattleType.EBT_PVE, true)]
    [InlineData(EBattleType.EBT_Guild, false)]
    public void AnotherBattleOutOfAFormationThatHasCostSomethingOrStandsInAWarIsAskedAboutFirst(EBattleType type, bool asks)
    {
        var begun = 0;
        void Begin()
        {
            if (!Formation.AsksBeforeOther(Begin))
            {
                begun++;
            }
        }

        FormUp(editor: !asks, type: type, asks: asks);
        SYSBattleSystem.Instance().WatchRecord(RandomBattles.Draw(1).Recorded(), true, null, true);
        Tap("m_cancelBtn");
        foreach (var (answer, battles) in new[] { ("m_cancelBtn", 0), ("m_confirmBtn", 1) })
        {
            Begin();
            Assert.Equal(0, begun);
            Settle();
            Tap(answer);
            Assert.Equal(battles, begun);
        }
    }

    [Fact]
    public void APaidFormationIsAskedAboutAlsoFromTheGuildsYardToWhichATipHasLed()
    {
        Formation.EnterBuzhenScene(EBattleType.EBT_PVE, Level, false, true, false, 0);
        SYSInfoSystem.Instance().SetLastScene(ELevel.LVL_BattleField_1);
        Game.m_eCurScene = ELevel.LVL_Guild_Day;
        void Begin()
        {
            if (!Formation.AsksBeforeOther(Begin))
            {
                Formation.EnterBuzhenScene(EBattleType.EBT_Casual_Fight, 0, false, false, false, 0);
            }
        }

        Begin();
        Assert.Equal(EBattleType.EBT_PVE, Formation.GetBuzhenBattleType());
        Tap("m_confirmBtn");
        Assert.Equal(EBattleType.EBT_Casual_Fight, Formation.GetBuzhenBattleType());
    }

    [Fact]
    public void TheGuildsYardLeadsBackToAFormationOnlyWhileItStands()
    {
        GameGlobalData.Instance().SetLastCityMapID((int)ELevel.LVL_Junying);
        FormUp(editor: true);
        SYSGuild.Instance().EnterGuildScene(false);
        Assert.Equal(ELevel.LVL_BattleField_1, SYSInfoSystem.Instance().GetLastScene());
        TapAndWait("m_kBtnClose");
        Assert.Equal(ELevel.LVL_Junying, SYSInfoSystem.Instance().GetLastScene());
    }

    [Fact]
    public void TheTopArenasDefenceIsInUseOnlyWhileItIsArranged()
    {
        var arena = SYSTopArenaSystem.Instance();
        var (own, defence) = (Army.GetUsingPlan(), arena.GetUsingDefendPlanIndex());
        Assert.NotEqual(own, defence);
        arena.SetBuzhenMode(ETopArenaBuzhenMode.EM_Defence);
        FormUp(editor: true, type: EBattleType.EBT_TopArena);
        Assert.Equal((defence, true), (Army.GetUsingPlan(), UIFinger.CanTap("m_kBtnSave")));
        TapAndWait("m_kFormationBtn");
        Assert.Equal((true, false), (UIFinger.CanTap("SaveFormation"), UIFinger.CanTap("m_kBtnChangeTroop")));
        Manager.CloseUI(FULLSCREENUI.UI_Battle_Formation);

        // To the guild's yard and back.
        LeaveField();
        Assert.Equal(own, Army.GetUsingPlan());
        EnterField();
        Assert.Equal((defence, true), (Army.GetUsingPlan(), Formation.IsArrangingTopArenaDefence));

        // He may be back before the answers.
        NetReciever.Lag = 5;
        LeaveField();
        EnterField();
        LeaveField();
        NetReciever.Lag = 0;
        Settle();
        Assert.Equal(own, Army.GetUsingPlan());

        // He may just have chosen another plan.
        NetReciever.Lag = 5;
        Army.OnReqChangePlan(own = 2);
        EnterField();
        Assert.False(UIFinger.CanTap("m_kBtnSave"));
        LeaveField();
        NetReciever.Lag = 0;
        Settle();
        Assert.Equal(own, Army.GetUsingPlan());

        // To another battle.
        foreach (var type in new[] { EBattleType.EBT_TopArena, EBattleType.EBT_PVE })
        {
            arena.SetBuzhenMode(ETopArenaBuzhenMode.EM_Defence);
            FormUp(editor: true, type: EBattleType.EBT_TopArena);
            Formation.EnterBuzhenScene(type, Level, false, false, false, 0);
            LeaveField();
            EnterField();
            Assert.Equal((own, type, ETopArenaBuzhenMode.EM_Battle),
                (Army.GetUsingPlan(), Formation.GetBuzhenBattleType(), arena.GetBuzhenMode()));
            Assert.Equal(Army.GetBuduiCommanderGuids(own).Select(guid => SYSCardSystem.Instance().FindOneCard(guid)!.GetCsvId()),
                Own.Select(static troop => troop.csvid));
            LeaveField();
        }
    }

    [Theory]
    [InlineData(FULLSCREENUI.UI_BUDUI, "FormUp")]
    [InlineData(FULLSCREENUI.UI_TopCompetitorChampion, "Challenge")]
    public void WindowsThatLeadToAnotherFormationAskAboutAPaidOne(FULLSCREENUI window, string button)
    {
        FormUp(asks: true);
        SYSInfoSystem.Instance().SetLastScene(ELevel.LVL_BattleField_1);
        Game.m_eCurScene = ELevel.LVL_Guild_Day;
        Manager.ShowUI(window, 0, 0);
        Settle();
        var player = NetReciever.Serializer.Serialize(new velmorprotocol.GlobalPlayer { iPlayerId = 7, strName = "Ann" }).ToArray();
        Receive(ProtocolType.SC_GLOBALARENA, new velmorprotocol.GameEvent
        {
            eventtype = (int)EGlobalArenaOp.EGA_HONOR_BOARD,
            intparam = [1, 1, 1],
            bytesparam = [player, player, player],
        });
        Settle();
        Tap(button);
        Assert.True(Manager.IsConfirmAskUIOpen());
        Tap("m_cancelBtn");
        Settle();
        Assert.Equal(EBattleType.EBT_PVE, Formation.GetBuzhenBattleType());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABattleThatTakesAFormationUnaskedIsAnErrorIfThatWasPaidFor(bool paid)
    {
        const string Error = "was paid for";
        FormUp(asks: paid);
        using ErrorWatch log = new();
        Errors.Expect(Error);
        Formation.EnterBuzhenScene(EBattleType.EBT_Casual_Fight, 0, false, false, false, 0);
        Assert.Equal(paid, log.Unexpected.Any(static error => error.Contains(Error, StringComparison.Ordinal)));
    }

    [Fact]
    public void NoOtherBattleBeginsWhileATeamWaitsInItsFormation()
    {
        FormUp(type: EBattleType.EBT_Bandit);
        Assert.True(Formation.AsksBeforeOther(static () => Assert.Fail("The team waits.")));
        Assert.Equal(ConstString.Lan("Team_InField"), SYSInfoSystem.Instance()._toasts.Last().Text);
        Assert.False(Manager.IsConfirmAskUIOpen());
    }

    [Fact]
    public void ABattleThatBeginsWhileAPageLiesOverTheFormationIsSeen()
    {
        FormUp();
        Manager.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0);
        Assert.False(Eye.Enabled);
        velmorprotocol.BattleTroop Side(float x) => new() { warriors = [Troop(EMiliType.MT_QiangBing, x)], tech = new() };
        SYSBattleSystem.Instance().Fight(
            new() { type = (int)EBattleType.EBT_PVE, attack = Side(-4), defence = Side(4) }, false, true);
        Assert.Equal((false, true), (Manager.IsUIOpened(FULLSCREENUI.UI_BUDUI), Eye.Enabled));
    }

    /// <summary>A tip out of the formation may lead to another activity, or to another difficulty.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFormationKeepsItsActivityWhateverIsLookedAtMeanwhile(bool inTheYard)
    {
        var (activities, materials) = (SYSActivitySystem.Instance(), SYSEquipmentSystem.Instance());
        Look(302, 1);
        FormUp(type: EBattleType.EBT_Activity);
        Manager.ShowUI(FULLSCREENUI.UI_BUDUI, 0, 0);
        Look(303, 2);
        if (inTheYard)
        {
            LeaveField();
            EnterField();
        }
        else
        {
            Manager.ReturnTo(FULLSCREENUI.UI_Buzhen_New);
        }

        Assert.Equal((302, 1), (activities.GetCurrentActivityID(), materials.m_CurModeType));

        void Look(int activity, int difficulty)
        {
            activities.RestoreBattle(activity);
            materials.m_CurModeType = difficulty;
        }
    }

    /// <summary>The question names what was spent on this battle, not on the one that takes its place.</summary>
    [Fact]
    public void AFormationIsGivenUpForAnotherActivityByItsOwnRules()
    {
        const int Materials = 302, YellowBanners = 305;
        var activities = SYSActivitySystem.Instance();
        activities.RestoreBattle(YellowBanners);
        FormUp(type: EBattleType.EBT_Activity, asks: true);
        activities.RestoreBattle(Materials);
        Assert.True(Formation.AsksBeforeOther(static () => { }));
        Assert.Contains(ConstString.Lan("FatigueDeductedAlready"), Scenes.All<UIMessageBoxConfirm>().Single().m_message.text);
        Assert.Equal(Materials, activities.GetCurrentActivityID());
    }

    [Fact]
    public void AfterAStartWithoutABattleTheFieldFollowsTheNextPlan()
    {
        FormUp();
        var field = Game.GetBattleBuzhen()!;
        MessageHelper.Broadcast(MessageName.MN_BuzhenFinished, true);
        Scenes.All<UIChangePlan>().Single().OnChangePlan(1);
        Settle();
        TapAndWait("m_confirmBtn");
        Assert.Equal((1, false), (Army.GetUsingPlan(), field.IsBuzhenFinished()));
    }

    [Fact]
    public void EachStartWithoutAnAnswerDoublesThePauseBeforeTheNext()
    {
        FormUp(type: EBattleType.EBT_None);
        var field = Game.GetBattleBuzhen()!;
        foreach (var (seconds, counts) in new[] { (0, true), (5, false), (2, true), (11, false), (2, true) })
        {
            Tick(seconds * 4, 0.25f);
            field.ChangeBuzhenState(false);
            Screen.Fight();
            Assert.Equal(counts, field.IsBuzhenFinished());
        }
    }

    [Theory]
    [InlineData(10000, "Deals 12,750 damage to the first enemies within 12 paces.")]
    [InlineData(20000, "Holds three enemies within 12 paces for five seconds. "
        + "For thirty they lose 51% of their force and take 20% more damage.")]
    public void EquipmentIsDescribedWithTheValuesOfItsLevels(int id, string text) =>
        Assert.Equal(text, Army.GetEquipmentAttDesc(id, [1, 2, 0, 0]));

    [Fact]
    public void ADragOnEmptyGroundMovesTheCameraAndNoTroop()
    {
        FormUp();
        var (places, eye) = (Own.ConvertAll(PlaceOf), Eye.Transform.Position);
        Drag(FormationField.Troops().CentreOf(3, 5), FormationField.Troops().CentreOf(1, 5));
        Assert.True(Eye.Transform.Position.X > eye.X);
        Assert.Equal(places, Own.ConvertAll(PlaceOf));
        Assert.False(Screen.m_kObjButtom.Active);
    }

    [Fact]
    public void AfterTheGuideToUnitSkillsWasLeftTheFieldCanBeDragged()
    {
        PlayerData.Instance().GetDataObject<velmorprotocol.SCDataGuide>(DataTypeIndex.DTI_Guide)!.nGuideData &=
            ~(1 << (int)GUIDE_TYPE.GT_GuildSpiritUnit);
        FormUp();
        Assert.True(Game.GetGuide().m_bRunning);
        GameLoop.Input.KeyDown(Key.Escape);
        GameLoop.Input.KeyUp(Key.Escape);
        Settle();

        var eye = Eye.Transform.Position;
        Drag(FormationField.Troops().CentreOf(3, 5), FormationField.Troops().CentreOf(1, 5));
        Assert.True(Eye.Transform.Position.X > eye.X);
    }

    [Fact]
    public void SavingKeepsTheRecommendedSkillOrderAndThePlacedEquipment()
    {
        FormUp(editor: true);
        Assert.Equal((true, false), (Screen.m_kBtnSave.Active, Screen.m_kFightBtn.Active));
        Array.ForEach(
            ["m_kBtnSkill", "m_kBtnRecommend", "Done", "m_kFactoryBtn", "UIWarFactoryItem[0].m_kBtnSet", "CloseFactory"],
            TapAndWait);
        var piece = Formation.GetBuzhenEquipmentData(ESide.SIDE_Red).Single().GetEquipCSVID();
        TapAndWait("m_kBtnSave");

        var strongestFirst =
            Army.Troops.OrderByDescending(troop => Army.GetWarriorAbility(troop.commandercardguid, ECardAbility.CA_Zhanli));
        Assert.Equal([1, 1 << 3, 1 << 6, 1 << 9, 1 << 12], strongestFirst.Select(troop => troop.SkillPriority));
        Assert.Equal(piece, Army.GetEquipmentDeployAsset(EBattleType.EBT_PVE, 0)!.DeployData!.Single().EquipmentTypeID);
        Assert.False(Formation.HasBuzhenData());
    }

    [Fact]
    public void WhatWasArrangedOutlivesAChangeOfTheArmyThoughNothingIsSaved()
    {
        FormUp();
        var (stored, free) = (Army.Troops[0].fx, FormationField.Troops().CentreOf(3, 5));
        Drag(PlaceOf(Own[0]), free);
        Array.ForEach(["m_kFactoryBtn", "UIWarFactoryItem[0].m_kBtnSet", "CloseFactory"], TapAndWait);
        var machines = Formation.GetBuzhenEquipmentData(ESide.SIDE_Red).Count;
        TapAndWait("m_kBuduiBtn");
        Army.SaveAndSend_TroopsRoleChanged(4, ETroopRoles.TR_Chief, 0);
        Settle();
        Formation.RefreshBuzhenData();
        Assert.Equal((4, machines, stored),
            (Own.Count, Formation.GetBuzhenEquipmentData(ESide.SIDE_Red).Count, Army.Troops[0].fx));
        Assert.Equal(0, Vector2.Distance(free, PlaceOf(Own[0])), 0.01);

        // Another plan stands as it is stored.
        Army.OnReqChangePlan(1);
        Settle();
        Formation.RefreshBuzhenData();
        Assert.False(Formation.IsRearranged);
    }

    [Fact]
    public void ThePlanInUseAndTheLevelsEnemiesStandOnTheField()
    {
        Army.OnReqChangePlan(1);
        Settle();
        FormUp();
        var enemies = Formation.GetBuzhenWarriors(ESide.SIDE_Blue).ConvertAll(warrior => warrior.csvid);
        Assert.Equal(SYSLevelSystem.Instance().GetLevelWarriors(Level).Where(id => id != 0), enemies);

        var commanders = Army.GetBuduiCommanderGuids(1).Select(guid => SYSCardSystem.Instance().FindOneCard(guid)!.GetCsvId());
        var standing = Game.GetBattleBuzhen()!.GetWarriors()!.GetMilitary(ESide.SIDE_Red)!.m_Warriors.Values;
        Assert.Equal(commanders, standing.Select(troop => troop.GetCSVID()));
        Assert.Equal(2, Formation.GetBuzhenEquipmentData(ESide.SIDE_Red).Count);
        var banner = Scenes.All<UICommonVS>().Single();
        Assert.Contains($"{Army.GetTotalBattleWarriorZhanli():N0}", banner.m_kLabLeftInfo.text);
        Assert.Contains($"{SYSLevelSystem.Instance().GetLevelNPCZhanli(Level):N0}", banner.m_kLabRightInfo.text);
    }

    [Theory]
    [InlineData(Level)]
    [InlineData(TwoLines)]
    public void SeeTheEnemyShowsAllOfHisTroops(int level)
    {
        FormUp(level: level);
        Tap("m_kBtnLookAhead");
        Assert.True(Within(3, () => Screen.m_kBtnLookBack.Active));
        Tick(60, Step);
        Assert.All(Formation.GetBuzhenWarriors(ESide.SIDE_Blue).ConvertAll(PlaceOf),
            place => Assert.InRange(Seen(place).Y / View.Height, 0.1f, 0.9f));
    }

    [Fact]
    public void ThePlacesWeatherAndAnEnemysTacticAreForetold()
    {
        FormUp(level: RainyLevel);
        Assert.StartsWith(ConstString.Lan("Weather_1"), Screen.m_kLabForecast.text);

        Formation.SetBuzhenDataHead(
            ESide.SIDE_Blue, "", SYSLevelSystem.Instance().GetLevelWarriors(RainyLevel), null, 0, null);
        Screen.RefreshHead();
        Tap("UICommonVSArm[0].m_kTexArm");
        var enemy = Formation.GetBuzhenWarriors(ESide.SIDE_Blue)[0];
        Assert.Contains(CSVZhanfa.Instance().GetItem(enemy.nZhanfa)!.strOpName, Screen.m_kLabSelectedEquipDesc.text);
    }

    [Theory]
    [InlineData(EBattleType.EBT_MASTER_LEVEL, true)]
    [InlineData(EBattleType.EBT_Casual_Fight, false)]
    public void APlayersIdIsNotTakenForALevel(EBattleType type, bool master)
    {
        Formation.EnterBuzhenScene(type, CSVMasterLevel.Instance().m_kItems.Keys.First(), false, false, false, 0);
        Assert.Equal(master, Formation.IsMasterlevel());
    }

    [Fact]
    public void AFormationThatIsLeftForAnotherBattleKeepsItsRivalToItself()
    {
        const int Rival = 74, General = 1;
        Formation.SetBuzhenDataHead(ESide.SIDE_Blue, "Que Zhi", [General], null, 60_484, null);
        Formation.EnterBuzhenScene(EBattleType.EBT_Arena_PVP, Rival, false, false, false, 0);
        Assert.Equal(("Que Zhi", 60_484), (Formation.GetEnemyName(), Formation.GetBuzhenWarriorZhanliBySide(ESide.SIDE_Blue)));

        Formation.EnterBuzhenScene(EBattleType.EBT_RuneLevel, 0, true, false, false, 0);
        Assert.Equal(("", 0), (Formation.GetEnemyName(), Formation.GetBuzhenWarriorZhanliBySide(ESide.SIDE_Blue)));
        Assert.Empty(Formation.GetEnemyHead());
    }

    [Fact]
    public void ASeatOfATeamLiesBesideTheMiddleOne()
    {
        Formation.EnterBuzhenScene(EBattleType.EBT_PVE, Level, false, false, false, 0);
        var middle = Own.ConvertAll(PlaceOf);
        Formation.SetGeneralTeamMyPos(2);
        Formation.EnterBuzhenScene(EBattleType.EBT_Bandit, Level, false, false, false, 0);
        Assert.NotEqual(0, Formation.SeatOffset);
        Assert.Equal(middle.Select(place => place + new Vector2(0, Formation.SeatOffset)), Own.Select(PlaceOf));
    }

    [Fact]
    public void ABattleTroopStandsOnTheRedHalfHoweverOftenItIsSaved()
    {
        const EBattleType Arena = EBattleType.EBT_GLOBAL_ARENA;
        Army.OnReqLoadBattleTroop(Arena, [0]);
        Settle();
        var places = Army.GetTroopWarriorList(Arena, 0).ConvertAll(PlaceOf);
        Assert.Equal(5, places.Count(place => place.X < 0));

        places[0] = FormationField.Troops().CentreOf(3, 5);
        Army.SetTroopWarriorZhanfaAndPos(Arena, 0, 0, Army.GetTroopWarriorZhanfa(0, Arena, 0), places[0]);
        Army.OnReqSetBattleTroop(Arena, 0, -1);
        Army.OnReqSetBattleTroop(Arena, 0, -1);
        Settle();
        Assert.Equal(places, Army.GetTroopWarriorList(Arena, 0).ConvertAll(PlaceOf));
    }

    [Fact]
    public void TheEnemysPowerLeavesOutWhoJoinsLater()
    {
        const int WithReserve = 35;
        FormUp(level: WithReserve);

        var level = CSVLevel.Instance().GetItem(WithReserve)!;
        var standing = level.Warriors().Sum(static id => CSVLevelWarriors.Instance().GetItem(id)!.Power());
        Assert.Equal(standing, Formation.GetBuzhenWarriorZhanliBySide(ESide.SIDE_Blue));
        Assert.Equal(standing, SYSLevelSystem.Instance().GetLevelNPCZhanli(WithReserve));
        Assert.Equal(CSVLevel.Instance().GetItem(level.nBrother1)!.EnemyPower(), level.ReservePower());
    }

    private static Vector2 PlaceOf(Desc warrior) => new(warrior.fStartPosX, warrior.fStartPosY);

    private static void TapAndWait(string name)
    {
        Tap(name);
        Settle();
    }

    private void FormUp(bool editor = false, EBattleType type = EBattleType.EBT_PVE, int level = Level, bool asks = false)
    {
        Formation.EnterBuzhenScene(type, level, false, asks, editor, 0);
        EnterField();
    }

    private void EnterField()
    {
        Game.m_eCurScene = ELevel.LVL_BattleField_1;
        var field = new SceneObject("Formation").Add<BattleBuzhen>();
        Assert.True(Within(5, () => field.IsInitialized));
        Settle();
    }

    private void LeaveField()
    {
        Scenes.Destroy(Game.GetBattleBuzhen()!.Owner);
        Manager.ClearUI();
        Settle();
    }

    private int ChooseSoul()
    {
        FormUp(editor: true);
        Array.ForEach(["m_kBtnSkill", "m_kBtnJianghun"], TapAndWait);
        var soul = Scenes.All<UICardSelect>().Single().GetCardList().First(guid => guid != 0);
        Array.ForEach([$"Choice{soul}", "PickerConfirm", "Done"], TapAndWait);
        return soul;
    }

    private void Drag(params Vector2[] way)
    {
        var points = Array.ConvertAll(way, Seen);
        GameLoop.Input.Press(points[0]);
        Tick(2, Step);
        foreach (var point in points.Skip(1))
        {
            GameLoop.Input.Move(point);
            Tick(2, Step);
        }

        GameLoop.Input.Release(points[^1]);
        Tick(2, Step);
    }

    private Vector2 Seen(Vector2 place) => Eye.WorldToScreen(new Vector3(place.X, Grid.Y_COORD, place.Y)).AsVector2();
}
