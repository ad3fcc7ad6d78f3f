using System.Numerics;
using Shared;
using velmorprotocol;
using Xunit;
using static Shared.ETroopRoles;
using static Shared.ProtocolType;

namespace Server.Tests.troops;

public sealed class TroopTests : DemoTest
{
    private readonly List<OneCard> _cards;
    private SCDataTroops _plan;

    public TroopTests()
        : base(bots: 0)
    {
        _demo.CatchUp();
        (_cards, _plan) = (_demo.Last<SCDataCards>(SC_MYCARDS).cards!, _demo.Last<SCDataTroops>(SC_TROOPS));
    }

    private List<SCDataTroops.OneTroop> Troops => _plan.troops!;

    private IEnumerable<OneCard> Idle =>
        _cards.Skip(40).Where(card => Ask(() => CSVCard.Instance().GetItem(card.cardID)!.nUncommon == 0));

    [Fact]
    public void WrongAppointmentsAreRefusedWithTheirReasonAndTheKeptTroops()
    {
        var man = Idle.First(card => Ask(() => CSVCard.Instance().GetItem(card.cardID)!.nGender == 1)).guid;
        var twin = Ask(turn => Cards.Put(turn.Player, _cards[0].cardID).guid);
        (int Troop, ETroopRoles Role, int Card, string Reason)[] cases =
        [
            (1, TR_Chief, Troops[0].commandercardguid, "Troops_ServesAlready"),
            (1, TR_Forward, Troops[2].junshicardguid, "Troops_ServesAlready"),
            (1, TR_Chief, twin, "Troops_SamePerson"),
            (0, TR_Forward, twin, "Troops_SamePerson"),
            (0, TR_Maid, man, "Troops_Unfit"),
            (0, TR_Chief, 987654, Refusal.NotOwned),
            (5, TR_Chief, man, "Troops_TroopLocked"),
            (0, TR_MagicWeapon, man, Refusal.Malformed),
        ];
        var before = Everyone();
        foreach (var (troop, role, card, reason) in cases)
        {
            Appoint(troop, role, card, reason);
            Assert.Equal(before, Everyone());
        }
    }

    [Fact]
    public void ACommanderWhoHasTheLevelTakesAFollowerOnTheFirstDay()
    {
        using var beginner = _host.EnterAsBeginner();
        var recruit = 0;
        _host.As(beginner, turn =>
        {
            Cards.Of(turn.Player).cards![0].caredLevel = TroopRoles.FirstLevel;
            recruit = Cards.Put(turn.Player, CSVCard.Instance().m_kItems.Values.First(static row => row is { nQuality: 1, nUncommon: 0 }).id).guid;
        });
        beginner.Send(CS_TROOPS_ROLE_CHANGED, new CSTroopsRoleChanged { roletype = (int)TR_Forward, newroleindex = recruit });
        Assert.Equal(recruit, beginner.Wait<SCDataTroops>(SC_TROOPS).troops![0].xianfengcardguid);
    }

    [Fact]
    public void WhoHasArrangedNoSkillOrderFindsHisTroopsInTheirPlaces()
    {
        // Also in a plan from before, as the demo account's are.
        Assert.Equal([1, 1 << 3, 1 << 6, 1 << 9, 1 << 12], Troops.Select(static troop => troop.SkillPriority));

        _host.As(_demo, static turn =>
            Server.Troops.Of(turn.Player).InUse.troops!.ForEach(static troop => troop.SkillPriority = 0));
        var second = Troops[1].commandercardguid;
        Appoint(1, TR_Chief, 0);
        Appoint(1, TR_Chief, second);
        Assert.Equal([1, 1 << 3, 1 << 6, 1 << 9, 1 << 12], Troops.Select(static troop => troop.SkillPriority));

        // One of his own stays as it is.
        Ask(static turn => Server.Troops.Of(turn.Player).InUse.troops![0].SkillPriority = 1 << 1);
        Appoint(1, TR_Chief, 0);
        Appoint(1, TR_Chief, second);
        Assert.Equal([1 << 1, 0], Troops.Take(2).Select(static troop => troop.SkillPriority));
    }

    [Fact]
    public void AWeakerCommanderLosesTheFollowersHeCantTakeAndNoOneIsLeftWithoutOne()
    {
        var novice = Ask(turn =>
            Cards.Put(turn.Player,
                CSVCard.Instance().m_kItems.Values.Last(row => row is { nQuality: 2, nUncommon: 0 }).id, 24).guid);
        var forward = Troops[1].xianfengcardguid;

        Appoint(1, TR_Chief, novice);
        Assert.Equal([novice, forward, 0, 0, 0], TroopRoles.All.Select(Troops[1].CardIn));
        Appoint(1, TR_Counsellor, Idle.First().guid, "Troops_RoleLocked");

        Appoint(1, TR_Chief, 0);
        Assert.Equal((0, 0), (Troops[1].xianfengcardguid, Troops[1].magicweaponguid));
    }

    [Fact]
    public void PlacesAreCheckedAgainstTheGridAndOutliveARestart()
    {
        // The rearmost corner cell lies beyond the edge of the box that relative positions count in.
        var corner = new Vector2(-81.5f, -36);
        Place(corner, Troops[1].zhanfa);
        Assert.True(Troops[1].fy > 1);

        Place(new(-30, 0), Troops[1].zhanfa, "Troops_OffTheField");
        Place(new(float.NaN, 0), Troops[1].zhanfa, "Troops_OffTheField");
        Place(PlaceOf(Troops[0]) + new Vector2(1, 1), Troops[1].zhanfa, "Troops_CellTaken");
        Place(new(-60, 40), 0, "Troops_TacticUnknown");

        // The other body under the same id.
        Answer(CS_TROOPS_BUZHEN_INFO,
            new CSTroopsBuzhenInfo { prototype = 15, positions = [new() { fx = 0.25f, fy = 0.5f, zhanfa = Troops[0].zhanfa }] });
        Assert.Equal((0.25f, 0.5f), (Troops[0].fx, Troops[0].fy));

        _host.Restart();
        using var back = GameClient.Enter(_host, "demo");
        back.CatchUp();
        var kept = back.Last<SCDataTroops>(SC_TROOPS).troops![1];
        Assert.Equal((Troops[1].fx, Troops[1].fy), (kept.fx, kept.fy));
    }

    [Fact]
    public void ANewCommanderYieldsHisCellAndKnowsATactic()
    {
        var (commander, cell) = (Troops[0].commandercardguid, PlaceOf(Troops[0]));
        Appoint(0, TR_Chief, 0);
        Place(cell, Troops[1].zhanfa);

        Appoint(0, TR_Chief, commander);

        Assert.Equal(0, Vector2.Distance(cell, PlaceOf(Troops[1])), 0.01);
        Assert.InRange(Vector2.Distance(cell, PlaceOf(Troops[0])), 4.9, 8.1);
        Assert.DoesNotContain(Troops, troop => troop.zhanfa == 0);
    }

    [Fact]
    public void EachPlanHasItsOwnEquipmentAndACopyTakesItAlong()
    {
        _demo.Send(CS_PLAN_TROOPS, 1);
        Assert.Equal(2, _demo.Wait<EquipmentDeployAsset>(SC_Equipment_Deploy_Info).DeployData!.Count);
        var bridge = _demo.Wait<SCDataTroops>(SC_TROOPS);

        _demo.Send(CS_COPY_TROOPS, 1, 3);
        var copy = _demo.Wait<SCDataTroops>(SC_PLAN_TROOPS);
        Assert.Equal((3, 1, ""), (copy.planindex, copy.usingplan, copy.planname ?? ""));
        Assert.Equal(bridge.troops!.Select(troop => troop.commandercardguid),
            copy.troops!.Select(troop => troop.commandercardguid));

        _demo.Send(CS_Save_Equipment_Info, new EquipmentDeployAsset());
        Assert.Null(_demo.Wait<EquipmentDeployAsset>(SC_Equipment_Deploy_Info).DeployData);
        _demo.Send(CS_PLAN_TROOPS, 3);
        Assert.Equal(2, _demo.Wait<EquipmentDeployAsset>(SC_Equipment_Deploy_Info).DeployData!.Count);
    }

    [Theory]
    [InlineData(10001, 20, 1, null)]
    [InlineData(10001, 30, 1, "Troops_OffTheField")]
    [InlineData(40001, 20, 1, "Troops_OffTheField")] // where only traps may lie
    [InlineData(10003, -30, 1, Refusal.NotOwned)]
    [InlineData(10001, -30, 3, "UI_Buzhen_Notice04")]
    public void EquipmentStandsOnlyWhereAndAsOftenAsItMay(int id, float x, int count, string? reason)
    {
        var places = Ask(() => Enumerable.Range(0, count).Select(i => FormationField.ToRelative(new(x, i * 8))).ToList());

        var pieces = places.ConvertAll(at => new EquipmentDeployData { EquipmentTypeID = id, fPosx = at.X, fPosy = at.Y });
        _demo.Send(CS_Save_Equipment_Info, new EquipmentDeployAsset { DeployData = pieces });

        Assert.Equal(reason, reason is null ? null : _demo.Refusal());
        Assert.Equal(reason is null ? 1 : null, _demo.Wait<EquipmentDeployAsset>(SC_Equipment_Deploy_Info).DeployData?.Count);
    }

    [Fact]
    public void ALockedPlanServesForNothingUntilItIsBought()
    {
        foreach (var (id, numbers) in new (ProtocolType,
            int[])[] { (CS_PLAN_TROOPS, [5]), (CS_COPY_TROOPS, [0, 5]), (CS_SET_SYSTEM_USING_PLAN, [4, 5]) })
        {
            _demo.Send(id, numbers);
            Assert.Equal("UI_Budui_Plan_Tip006", _demo.Refusal());
        }

        // Whoever it is offered to has the five that come by power.
        Assert.Equal(5, Ask(static () => CSVZhanliLevel.Instance().GetItem(
            CSVZhanliLevel.Instance().LevelOf(CSVMercenaryConf.Instance().GetItem(1)!.nUnlockZhanliLimit))!.nTroopLimit));

        var diamonds = _demo.Last<SCDataMyAssets>(SC_DATA_MYASSETS).money;
        _demo.Send(CS_UNLOCK_TROOP_PLAN);
        Assert.Equal(diamonds - 100, _demo.Wait<SCDataMyAssets>(SC_DATA_MYASSETS).money);
        Assert.Equal(5, _demo.Wait<SCDataTroops>(SC_PLAN_TROOPS).planindex);

        _demo.Send(CS_SET_SYSTEM_USING_PLAN, 4, 5);
        Assert.Equal("Troops_PlanEmpty", _demo.Refusal());
        _demo.Wait(SC_SYSTEM_USING_PLAN);
        _demo.Send(CS_SET_SYSTEM_USING_PLAN, 27, 2, 0, 1);
        Assert.Equal([4, 0, 24, 1, 26, 2, 27, 2, 28, 0, 29, 1], _demo.Wait<GameEvent>(SC_SYSTEM_USING_PLAN).intparam);
    }

    [Fact]
    public void ADefenceWhoseCommandersAreDecomposedIsAnotherPlanFromThenOn()
    {
        var defence = Ask(static turn => Server.Troops.Of(turn.Player).For(EBattleType.EBT_TopArena));
        Assert.Equal(1, defence.planindex);
        _demo.Send(CS_CARD_DECOMPOSE, new CSCardDecompose { cardguid = [.. defence.troops!.Select(static troop => troop.commandercardguid)] });
        _demo.CatchUp();
        var told = _demo.Last<GameEvent>(SC_SYSTEM_USING_PLAN).intparam!;
        Assert.Equal(0, told[told.IndexOf((int)EBattleType.EBT_TopArena) + 1]);
    }

    [Fact]
    public void ADefenceThatIsEmptiedByHandIsAnotherPlanFromThenOn()
    {
        for (var troop = 0; troop < 5; troop++)
        {
            _demo.Send(CS_TROOPS_ROLE_CHANGED, new CSTroopsRoleChanged { troopindex = troop, roletype = (int)TR_Chief });
        }

        _demo.CatchUp();
        var told = _demo.Last<GameEvent>(SC_SYSTEM_USING_PLAN).intparam!;
        Assert.NotEqual(0, told[told.IndexOf((int)EBattleType.EBT_Arena_PVP) + 1]);
    }

    /// <param name="told">Whether the game also names the arena before the plan comes into use, not only after that.</param>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void APlanThatWasOnlyArrangedForTheTopArenaGivesWayAtTheNextLogin(bool told, int plan)
    {
        var arranging = new GameEvent { uintparam = [(uint)EBattleType.EBT_TopArena] };
        _demo.Send(CS_SET_SYSTEM_USING_PLAN, (int)EBattleType.EBT_TopArena, 1);
        if (told)
        {
            _demo.Send(CS_BUZHEN_TYPE, arranging);
        }

        _demo.Send(CS_PLAN_TROOPS, 1);
        _demo.Send(CS_BUZHEN_TYPE, arranging);
        _demo.CatchUp();
        Assert.Equal(1, _demo.Last<SCDataTroops>(SC_TROOPS).planindex);
        _host.Restart();
        _demo = GameClient.Enter(_host, "demo");
        _demo.CatchUp();
        Assert.Equal(plan, _demo.Last<SCDataTroops>(SC_TROOPS).planindex);
    }

    [Fact]
    public void NoTitleOfTheBattleArrayIsWorthLessThanItsHighestLevel() => Ask(static () =>
    {
        var full = CSVBattleArrayLevel.Instance().m_kItems.Values.Last();
        Assert.All(CSVBattleArrayTopList.Instance().m_kItems.Values,
            title => Assert.True(title.nAttr >= full.nAttr && title.nBingli >= full.nBingli));
        return true;
    });

    [Theory]
    [InlineData(33, 64, 0, null)]
    [InlineData(7, 0, 0, "Troops_TooLittleMorale")]
    [InlineData(3, 2, 0, "Troops_SkillSlotTwice")]
    [InlineData(1 << 15, 0, 0, "Troops_SkillSlotTwice")]
    [InlineData(-1, 0, 0, "Troops_SkillSlotTwice")]
    [InlineData(1, 2, 987654, "Troops_NoSoul")]
    public void TheSkillOrderHasFifteenSlots(int first, int second, uint soul, string? reason)
    {
        Answer(CS_SKILL_CONFIG, new GameEvent { intparam = [first, second, 0, 0, 0], uintparam = [soul] }, reason);

        Assert.Equal(reason is null ? (first, second) : (1, 1 << 3), (Troops[0].SkillPriority, Troops[1].SkillPriority));
    }

    /// <summary>The game asks for no troop whose slots happen to read as its own number, as the second's do here.</summary>
    [Fact]
    public void TheDefaultOrderGivesEachTroopAGroupOfItsOwn()
    {
        int[] before = [16, 2, 1, 8, 0];
        Ask(turn =>
        {
            Server.Troops.Of(turn.Player).InUse.troops!.Zip(before).ToList().ForEach(static one => one.First.SkillPriority = one.Second);
            return true;
        });
        foreach (var troop in new[] { 0, 2, 3, 4 })
        {
            Answer(CS_REQ_SET_SKILL_PRIORITY, new CSTroopsSetSkillPriority { troopindex = troop, Priority = troop + 1 });
        }

        Assert.Equal([1, 1 << 3, 1 << 6, 1 << 9, 1 << 12], Troops.Select(static troop => troop.SkillPriority));
        foreach (var wrong in new[] { 0, 6, 1 << 3 })
        {
            Answer(CS_REQ_SET_SKILL_PRIORITY, new CSTroopsSetSkillPriority { Priority = wrong }, Refusal.Malformed);
        }
    }

    [Fact]
    public void AGroupThatHasBecomeTooDearMayStayAndShrinkButNotGrow()
    {
        Ask(turn => Server.Troops.Of(turn.Player).InUse.troops![0].SkillPriority = 7);
        Answer(CS_SKILL_CONFIG, Numbers(7, 8));
        Answer(CS_SKILL_CONFIG, Numbers(3, 4), "Troops_TooLittleMorale");
        Answer(CS_SKILL_CONFIG, Numbers(3, 8));
    }

    [Fact]
    public void AnEmptiedPlanLeavesNoDefenceWithoutGenerals()
    {
        Enumerable.Range(0, 5).ToList().ForEach(troop => Appoint(troop, TR_Chief, 0));

        Assert.Equal(5, Ask(turn => Armies.Of(turn.World, turn.Player, EBattleType.EBT_Arena_PVP).warriors!.Count));
    }

    [Fact]
    public void AClosedSystemIsNotReachedByItsRequest()
    {
        using var beginner = GameClient.Enter(_host, "early");
        beginner.CatchUp();
        foreach (var request in new[] { CS_COPY_TROOPS, CS_PLAN_RUNE_CONFIG })
        {
            beginner.Send(request, 0, 1);
            Assert.Equal(Refusal.NotOpen, beginner.Refusal());
        }
    }

    [Fact]
    public void ABattleTroopFollowsAPlanThatWasEmptyAndKeepsToLearnedTactics()
    {
        const int Arena = (int)EBattleType.EBT_GLOBAL_ARENA, Plan = 3;
        List<WarriorDesc> Load()
        {
            _demo.Send(CS_BATTLE_TROOPS_LOAD, new CSLoadBattleTroop { iBattleType = Arena, iTroopIndex = [Plan] });
            return _demo.Wait<SCLoadBattleTroop>(SC_BATTLE_TROOPS_LOAD).troopData!.Single().battleTroop!.warriors ?? [];
        }

        Assert.Empty(Load());
        _demo.Send(CS_COPY_TROOPS, 0, Plan);
        var told = Load().ConvertAll(warrior => new TroopWarrior
        {
            nCsvId = warrior.csvid,
            nZhanfa = Ask(() => CSVSoldireTech.Instance().Untrained(warrior.nMiliType)!.Tactics[1]),
            fStartPosX = warrior.fStartPosX,
            fStartPosY = warrior.fStartPosY,
        });
        Assert.Equal(5, told.Count);

        _host.As(_demo, turn => Runes.Tech(turn.Player).soldires!.ForEach(arm => arm.level = 1));
        _demo.Send(CS_BATTLE_TROOPS_SET, new CSSetBattleTroop { battleType = Arena, troopIndex = Plan, troopWarrior = told });
        Assert.Equal("Troops_TacticUnknown", _demo.Refusal());
    }

    [Fact]
    public void WeaponsRunesAndFormationsBelongToThePlan()
    {
        var weapon = Troops[0].magicweaponguid;
        Answer(CS_TROOPS_MWEAPON_EUIP, Numbers(1, weapon), "UI_Weapon_IsEquip");
        Answer(CS_TROOPS_MWEAPON_EUIP, Numbers(0));
        Assert.Equal(0, Troops[0].magicweaponguid);
        Answer(CS_TROOPS_MWEAPON_EUIP, Numbers(0, weapon));
        Assert.Equal(weapon, Troops[0].magicweaponguid);

        var rune = _demo.Last<SCItemAssets>(SC_ITEM_ASSET).kBags![0].kItems!.Last(item => !_plan.rune!.Contains(item.iGuid));
        Answer(CS_PLAN_RUNE_CONFIG, Numbers(rune.iGuid));
        Assert.Equal(Ask(() => CSVRune.Instance().GetItem(rune.iCsvId)!.nPos), _plan.rune!.IndexOf(rune.iGuid) + 1);
        Answer(CS_PLAN_RUNE_CONFIG, Numbers(rune.iGuid));
        Assert.DoesNotContain(rune.iGuid, _plan.rune!);

        Answer(CS_SET_BATTLE_FORMATION, Numbers(0, 6, 1, 2, 3, 4, 5), "Troops_FormationUnknown");
        Answer(CS_SET_BATTLE_FORMATION, Numbers(0, 2, 1, 1, 3, 4, 5), Refusal.Malformed);
        Answer(CS_SET_BATTLE_FORMATION, Numbers(0, 2, 5, 0, 3, 2, 1));
        Assert.Equal([2, 5, 0, 3, 2, 1], _plan.battle_formation_pos!.Prepend(_plan.battle_formation));
    }

    [Fact]
    public void ABattleTroopStandsOnTheBlueSideAndIsKeptApartFromItsPlan()
    {
        const int Arena = (int)EBattleType.EBT_GLOBAL_ARENA;
        TroopData Load()
        {
            _demo.Send(CS_BATTLE_TROOPS_LOAD, new CSLoadBattleTroop { iBattleType = Arena, iTroopIndex = [1] });
            return _demo.Wait<SCLoadBattleTroop>(SC_BATTLE_TROOPS_LOAD).troopData!.Single();
        }

        var warriors = Load().battleTroop!.warriors!
            .ConvertAll(warrior => new TroopWarrior
            {
                nCsvId = warrior.csvid,
                nZhanfa = warrior.nZhanfa,
                fStartPosX = warrior.fStartPosX,
                fStartPosY = warrior.fStartPosY,
            });
        var request = new CSSetBattleTroop { battleType = Arena, troopIndex = 1, jianghunIndex = -1, troopWarrior = warriors };
        (warriors[0].fStartPosX, warriors[0].fStartPosY) = (-81.5f, 36);
        _demo.Send(CS_BATTLE_TROOPS_SET, request);
        Assert.Equal("Troops_OffTheField", _demo.Refusal());

        warriors[0].fStartPosX = 81.5f;
        _demo.Send(CS_BATTLE_TROOPS_SET, request);
        _demo.Wait(SC_BATTLE_TROOPS_SET);
        Assert.Equal(81.5f, Load().battleTroop!.warriors![0].fStartPosX);

        // What was taken apart leaves the army when it is next arranged.
        request.troopEquip =
            [new TroopEquip { nCsvId = Ask(() => CSVEquipment.Instance().GetItem(10001)!.nEffectID), fPosX = -20 }];
        Assert.Single(Arranged()!);
        _demo.Send(CS_Equipment_Reset);
        Assert.Null(Arranged());

        warriors.Reverse();
        _demo.Send(CS_BATTLE_TROOPS_SET, request);
        Assert.Equal("Troops_OtherGenerals", _demo.Refusal());

        List<EquipDesc>? Arranged()
        {
            _demo.Send(CS_BATTLE_TROOPS_SET, request);
            return _demo.Wait<SCSetBattleTroop>(SC_BATTLE_TROOPS_SET).troopData!.battleTroop!.equipments;
        }
    }

    [Fact]
    public void TheTopTeamIsCopiedFromPlansAndReordered()
    {
        const int Top = (int)EBattleType.EBT_TopTeam;
        _demo.Send(CS_BATTLE_TROOPS_COPY, new CSCopyBattleTroop { dstBattleType = Top, troopIndex = [2, 1, 0] });
        Assert.Equal([_cards[10].cardID, _cards[5].cardID, _cards[0].cardID],
            _demo.Wait<SCCopyBattleTroop>(SC_BATTLE_TROOPS_COPY).troopData!.Select(troop => troop.abstractTroop!.csvid![0]));

        _demo.Send(CS_BATTLE_TROOPS_CHANGE_ORDER, new CSChangeBattleTroopOrder { iBattleType = Top, iOrder = [1, 1, 0] });
        Assert.Equal(Refusal.Malformed, _demo.Refusal());
        _demo.Send(CS_BATTLE_TROOPS_CHANGE_ORDER, new CSChangeBattleTroopOrder { iBattleType = Top, iOrder = [1, 2, 0] });
        var moved = _demo.Wait<SCChangeBattleTroopOrder>(SC_BATTLE_TROOPS_CHANGE_ORDER).troopData!;
        Assert.Equal([(0, _cards[5].cardID), (1, _cards[0].cardID), (2, _cards[10].cardID)],
            moved.Select(troop => (troop.iTroopIndex, troop.abstractTroop!.csvid![0])));

        // The army that now stands last is the one that is saved as the last.
        var warriors = moved[2].battleTroop!.warriors!
            .ConvertAll(warrior => new TroopWarrior
            {
                nCsvId = warrior.csvid,
                nZhanfa = warrior.nZhanfa,
                fStartPosX = warrior.fStartPosX,
                fStartPosY = warrior.fStartPosY,
            });
        _demo.Send(CS_BATTLE_TROOPS_SET,
            new CSSetBattleTroop { battleType = Top, troopIndex = 2, jianghunIndex = -1, troopWarrior = warriors });
        Assert.Equal(_cards[10].cardID, _demo.Wait<SCSetBattleTroop>(SC_BATTLE_TROOPS_SET).troopData!.abstractTroop!.csvid![0]);
    }

    [Fact]
    public void AFormationIsNotRaisedUnpaidNorBoundEarlyToItselfOrToAnUnknownOne()
    {
        const int Low = 1, High = 2, Unlearned = 5;
        _host.As(_demo, turn => Assets.Add(turn.Player, ERewardType.RG_BATTLE_FORMATION_BOOK, int.MinValue, Unlearned));
        (ProtocolType Request, int[] Numbers, string Reason)[] cases =
        [
            (CS_BATTLE_FORMATION_LEVEL_UP, [Unlearned], Refusal.TooDear),
            (CS_BATTLE_FORMATION_LEVEL_UP, [99], Refusal.Malformed),
            (CS_BATTLE_FORMATION_BIND, [Low, High], Refusal.NotEarned),
            (CS_BATTLE_FORMATION_BIND, [High, High], Refusal.Malformed),
            (CS_BATTLE_FORMATION_BIND, [High, Unlearned], "Troops_FormationUnknown"),
        ];
        var before = _demo.Last<GameEvent>(SC_BATTLE_FORMATION_DATA).intparam;
        foreach (var (request, numbers, reason) in cases)
        {
            _demo.Send(request, numbers);
            Assert.Equal(reason, _demo.Refusal());
            Assert.Equal(before, _demo.Wait<GameEvent>(SC_BATTLE_FORMATION_DATA).intparam);
        }
    }

    private static GameEvent Numbers(params int[] numbers) => new() { intparam = [.. numbers] };

    private List<int> Everyone() => [.. Troops.SelectMany(troop => TroopRoles.All.Select(troop.CardIn))];

    // The tables are the server's.
    private T Ask<T>(Func<T> read) => Ask(_ => read());

    private T Ask<T>(Func<Turn, T> read)
    {
        T answer = default!;
        _host.As(_demo, turn => answer = read(turn));
        return answer;
    }

    private Vector2 PlaceOf(SCDataTroops.OneTroop troop) => Ask(() => FormationField.ToBattle(new(troop.fx, troop.fy)));

    private void Answer(ProtocolType id, object request, string? refusal = null)
    {
        _demo.Send(id, request);
        Assert.Equal(refusal, refusal is null ? null : _demo.Refusal());
        _plan = _demo.Wait<SCDataTroops>(SC_TROOPS);
    }

    private void Appoint(int troop, ETroopRoles role, int card, string? refusal = null) =>
        Answer(CS_TROOPS_ROLE_CHANGED,
            new CSTroopsRoleChanged { roletype = (int)role, troopindex = troop, newroleindex = card }, refusal);

    // The second troop, as the formation screen saves it.
    private void Place(Vector2 place, int tactic, string? refusal = null)
    {
        var at = Ask(() => FormationField.ToRelative(place));
        TroopWarrior second = new() { nCsvId = _cards[1].cardID, fStartPosX = at.X, fStartPosY = at.Y, nZhanfa = tactic };
        Answer(CS_TROOPS_BUZHEN_INFO, new CSSetBattleTroop { troopWarrior = [new(), second] }, refusal);
    }
}
