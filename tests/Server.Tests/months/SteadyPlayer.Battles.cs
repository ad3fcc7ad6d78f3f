using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server.Tests.months;

// His battles: the campaign first, then what comes once a day, and what is left of the orders on old levels.
internal sealed partial class SteadyPlayer
{
    private const int TriesASitting = 2;
    private const int SecondsOfStory = 40;
    private const int RaidsADay = 3;
    private const int OrdersOfACart = 10;
    // For the battles that come after the sweeps.
    private const int OrdersKept = 25;

    public static CSVLevel.Item? NextLevel(Turn turn, EGuanQiaType kind = EGuanQiaType.GQ_Normal) =>
        Levels(kind).FirstOrDefault(level =>
            Campaign.IsOpen(turn.Player, level.nSectionID, kind) && Campaign.Stars(turn.Player, level) == 0);

    private static IEnumerable<CSVLevel.Item> Levels(EGuanQiaType kind) =>
        CSVLevel.Instance().m_kItems.Values.Where(level => level.nType == (int)kind);

    private static bool HasOrders(Turn turn, CSVLevel.Item level) =>
        Held(turn, ERewardType.RT_Junling) >= level.nNeedMilitaryOrder;

    private static Wish Battle(string what, EBattleType type, int value, ProtocolType id = ProtocolType.CS_BATTLE) =>
        new(what, id, new CSBattle { battleType = (int)type, battleValue = value, autoDecomposeMWeapon = true });

    private void Fight()
    {
        Conquer(EGuanQiaType.GQ_Normal);
        Conquer(EGuanQiaType.GQ_Hell);
        Do(SweepOrders);

        // Above his rank's limit no new orders would grow.
        SpendOrders(See(static turn => Orders.Most(turn.Player)));
        Challenge();
        Do(Duels);
        WalkTheRoads();
        Rob();
        Do(Carts);
        FightAtTheGate();
        SpendOrders(OrdersKept);
        Spend();
        RaceTheClock();
        Master();
        HuntTheBoss();
        MeetOthers();
        SpendOrders(0);
        Practise();
    }

    private void Conquer(EGuanQiaType kind)
    {
        for (var lost = 0; lost < TriesASitting && !IsTired;)
        {
            var level = See(turn =>
                (kind == EGuanQiaType.GQ_Normal || Has(turn, ELimitIndex.LI_Hero)) && NextLevel(turn, kind) is { } next
                    && HasOrders(turn, next)
                    && Power.Of(turn.Player) >= Math.Max(next.nNeedZhanli, next.WholePower())
                    ? next
                    : null);
            if (level is null)
            {
                return;
            }

            CallAFriend();
            ChooseTactics(level);
            if (Fight(Battle(kind == EGuanQiaType.GQ_Normal ? "campaign" : "hell campaign", EBT_PVE, level.id)) is not { } battle)
            {
                return;
            }

            Pass("story", SecondsOfStory);
            Ask(new Wish("spoils card", ProtocolType.CS_LOTTERY_CARD,
                new CSLotteryCard { lotteryType = level.nCardLotteryType, times = 1 }));
            lost += battle.bWin ? 0 : 1;
            _lesson = battle.bWin || level.nSectionID >= CampaignLevels.PerChapter ? null : See(_ => MainArm(level));

            // New things open on the way, and he grows with what he finds.
            Do(GiftsOfSystems, 1);
            Do(Draws, 3);
            Spend();
        }
    }

    // Against riders spears are braced and riders come from the side; bows empty a line of spears, cleavers one of archers.
    private void ChooseTactics(CSVLevel.Item level)
    {
        var tactics = See(turn =>
        {
            var enemy = MainArm(level);
            return Plan(turn).troops!.ConvertAll(troop => (troop.fx, troop.fy, Now: troop.zhanfa,
                Best: Placing.TacticsOf(turn.Player, troop).OrderByDescending(tactic => (tactic, enemy) is (2 or 6, 2) or (4, 0) or (8, 1))
                    .FirstOrDefault(troop.zhanfa)));
        });
        if (tactics.Exists(static troop => troop.Now != troop.Best))
        {
            Ask(new Wish("formation", ProtocolType.CS_TROOPS_BUZHEN_INFO, new CSTroopsBuzhenInfo
            {
                positions = tactics.ConvertAll(static troop =>
                    new CSTroopsBuzhenInfo.vector2 { fx = troop.fx, fy = troop.fy, zhanfa = troop.Best }),
            }));
        }
    }

    // Somebody lends him a general for the fight.
    private void CallAFriend()
    {
        if (See(static turn => Has(turn, ELimitIndex.LI_Friend))
            && Ask(new Wish("allies", ProtocolType.CS_STRANGER_SKILL, null, 1))
            && _client!.Read<FriendReqList>(_newest[ProtocolType.SC_STRANGER_SKILL]).kFriendReqList is [var first, ..])
        {
            Ask(Wish.Of("allies", ProtocolType.CS_FRIEND_REQ_SKILL, first.iPlayerID));
        }
    }

    private void Challenge()
    {
        while (!IsTired)
        {
            // An oath wants tokens of every ladder, so he climbs the one of which he has fewest.
            var rung = See(turn => Rungs(turn).OrderBy(rung => ChallengeTokens.Of(turn.Player, rung.Ladder).iValue)
                .ThenByDescending(static rung => rung.Level.nStandardZhanli).FirstOrDefault());
            if (rung.Level is null
                || !(rung.IsKnown ? Ask(Wish.Of("sweeping trials", ProtocolType.CS_Challenge_RepeatLevel, rung.Ladder)) : Climb()))
            {
                return;
            }

            bool Climb() => Ask(Wish.Of("challenges", ProtocolType.CS_Challenge_Index, rung.Ladder))
                && Fight(Battle("challenges", EBT_Challenge, rung.Level.id)) is { bWin: true };
        }
    }

    private IEnumerable<(int Ladder, CSVLevel.Item Level, bool IsKnown)> Rungs(Turn turn)
    {
        var own = Challenges.Of(turn.Player);

        // Nobody sweeps for tokens of which he has more than any oath asks for.
        var enough = CSVChallengeCost.Instance().m_kItems.Values.Max(static cost => new[]
        {
            cost.nNeedItemNumYong, cost.nNeedItemNumZhi, cost.nNeedItemNumLi, cost.nNeedItemNumTi, cost.nNeedItemNumXin,
        }.Max());
        return from ladder in CSVChallenge.Instance().m_kItems.Values
               let next = own.ChallengeLevels![ladder.id].iValue
               where Has(turn, ELimitIndex.LI_BossBattle) && own.iChallengeCount > 0 && ChallengeLadder.IsRung(next)
               let level = CSVLevel.Instance().GetItem(ladder.Levels()[next - 1])!
               where level.nStandardZhanli <= Power.Of(turn.Player) && HasOrders(turn, level)
               let isKnown = own.ChallengeMaxLevelRecords![ladder.id].iValue >= next
               where !isKnown || (_sweeps > 0 && ChallengeTokens.Of(turn.Player, ladder.id).iValue < enough)
               select (ladder.id, level, isKnown);
    }

    private static IEnumerable<Wish> Duels(Turn turn) =>
        Has(turn, ELimitIndex.LI_Arena)
            && turn.Player.Look<ArenaAsset>() is { iBattleCount: > 0, ArenaTargets: { Count: > 0 } targets }
            ? [Wish.Of("arena", ProtocolType.CS_ARENA_AUTO_BATTLE, targets.MinBy(static target => target.iZhanli)!.iPlayerId) with
            {
                Seconds = 20,
            }]
            : [];

    // What lies behind him at once, then as far as his power goes, and last what he may pass without a fight.
    private void WalkTheRoads()
    {
        foreach (var mode in Enum.GetValues<RuneType>())
        {
            var settings = See(_ => RuneRoad.Settings(0, mode)!);
            Do(turn => Road(turn) is { } road && road.iCurLevel < RuneRoad.SweepEnd(road.iMaxLevel, settings)
                ? [Event(ERuneEventType.ER_RUNE_LEVEL_SAODANG, 1)]
                : [], 1);
            while (!IsTired && See(turn => Next(turn) is var (road, row) && road.iFailCount < settings.nFailCount
                    && Power.Of(turn.Player) >= row.nZhanli ? road.iCurLevel : (int?)null) is { } next
                && Fight(Battle("rune road", RuneRoad.BattleOf(mode), next, ProtocolType.CS_RUNE_DO_BATTLE)) is { bWin: true })
            {
            }

            Do(turn => mode != RuneType.FierceBattle && Next(turn) is { Road.iDirectlyPassCount: > 0 }
                ? [Event(ERuneEventType.ER_RUNE_LEVEL_DIRECTLY_PASS, 1, 1)]
                : []);
            Do(turn => Road(turn) is { } road && mode == RuneType.FierceBattle
                ? [.. from medal in RuneRoad.Medals(settings).Index()
                      where road.iScore >= medal.Item && (road.iRewardBox & (1u << medal.Index)) == 0
                      select Event(ERuneEventType.RR_RUNE_LEVEL_REWARD_BOX, medal.Index)]
                : [], 1);

            Wish Event(ERuneEventType type, params int[] numbers) => new("rune road", ProtocolType.CS_RUNE_EVENT,
                new GameEvent { eventtype = (int)type, intparam = [.. numbers], uintparam = [(uint)mode] });

            RuneLevelInfo? Road(Turn turn) => Has(turn, ELimitIndex.LI_RuneLevel) && Has(turn, RuneRoad.SystemOf(mode))
                ? turn.Player.Look<Dungeon>().modes?[(int)mode]
                : null;

            (RuneLevelInfo Road, CSVRuneLevel.Item Row)? Next(Turn turn) => Road(turn) is { } road
                && RuneRoad.Level(mode, road.iCurLevel) is { } row && Power.Of(turn.Player) >= row.nZhanliLimit ? (road, row) : null;
        }
    }

    private void Rob()
    {
        _newest.Remove(ProtocolType.SC_PVP_INFO);
        if (!IsTired && See(static turn => Has(turn, ELimitIndex.LI_PVP) && School.Estates(turn.Player).successcount < RaidsADay)
            && Ask(new Wish("plunder", ProtocolType.CS_PVP_FIND_RES_TARGET, new CSPvPFindTarget { pvptype = 1 }))
            && _newest.TryGetValue(ProtocolType.SC_PVP_INFO, out var body))
        {
            var target = _client!.Read<SCPvPInfo>(body);
            var id = target.battleType == (int)EBT_PlunderPVEBattle ? target.ntargetplayerid : target.nid;
            Fight(new Wish("plunder", ProtocolType.CS_RES_PRODUCE_DO_PLUNDER, new CSStartPvP { nid = id }));
        }
    }

    /// <summary>Materials for the war factory, from the best of the yards that he can take.</summary>
    private IEnumerable<Wish> Carts(Turn turn)
    {
        var yards = Activities.Open(turn, EActivityType.EAT_Equipment).FirstOrDefault();
        var loaded = turn.Player.Look<EquipmentActivityAsset>().Data?.Find(entry => entry.ActivityID == yards?.id)?.Count ?? 0;
        var mode = Array.FindLastIndex(CellNumbers.All(yards?.strParam4 ?? ""), power => Power.Of(turn.Player) >= power);
        return _sweeps > 0 && yards is not null && mode >= 0 && loaded < yards.nParam1 && Held(turn, ERewardType.RT_Junling) >= OrdersOfACart
            ? [Wish.Of("war materials", ProtocolType.SC_Equipment_Repeat, mode, yards.id)]
            : [];
    }

    /// <summary>Each level of the Speed Trial once a season: that is all its ranking and its chests ask for.</summary>
    private void RaceTheClock()
    {
        while (!IsTired && See(Next) is { } level && Fight(Battle("speed trial", EBT_MASTER_MIRROR, level.id)) is { bWin: true })
        {
        }

        static CSVLevel.Item? Next(Turn turn) =>
            Has(turn, ELimitIndex.LI_GQSpeed) && MasterLevels.Of(turn.Player) is var masters
                ? Levels(EGuanQiaType.GQ_Master).FirstOrDefault(level =>
                    level.nSectionID / CampaignLevels.PerMasterChapter == masters.nMirror
                    && masters.nMirrorTime![level.nSectionID % CampaignLevels.PerMasterChapter] == 0
                    && level.nStandardZhanli <= Power.Of(turn.Player) && HasOrders(turn, level))
                : null;
    }

    private void Master()
    {
        while (!IsTired && See(Next) is { } level && Fight(Battle("master levels", EBT_MASTER_LEVEL, level.id)) is { bWin: true })
        {
        }

        static CSVLevel.Item? Next(Turn turn) =>
            Has(turn, ELimitIndex.LI_GQMaster) && MasterLevels.Of(turn.Player) is { nChance: > 0 } masters
                ? Levels(EGuanQiaType.GQ_Master).LastOrDefault(level => level.nSectionID <= masters.nOpenLevel
                    && level.nStandardZhanli <= Power.Of(turn.Player) && HasOrders(turn, level))
                : null;
    }

    private void HuntTheBoss()
    {
        while (!IsTired && See(Next) is { } city && Fight(Battle("world boss", EBT_GLOBALBOSS_PVE, city.nLevel)) is not null)
        {
        }

        static CSVGlobalBossCity.Item? Next(Turn turn)
        {
            if (!Has(turn, ELimitIndex.LI_GlobalBoss) || !WorldBoss.Mode.IsOpen(turn) || !BossDays.MayAttack(turn))
            {
                return null;
            }

            var (map, orders) = (WorldBoss.Mode.Advance(turn).state,
                Held(turn, ERewardType.RG_NORMAL, (int)ENormalRewardType.RNT_GLOBALBOSS_ZHANLING));
            return CSVGlobalBossCity.Instance().m_kItems.Values.FirstOrDefault(city =>
                map.Of(city.id).State == CSVGlobalBossCity.Open && orders >= city.nCost);
        }
    }

    private static CSVLevel.Item? Mastered(Turn turn) =>
        Levels(EGuanQiaType.GQ_Normal).LastOrDefault(level => Campaign.Stars(turn.Player, level) >= CampaignLevels.AllStars);

    private static IEnumerable<Wish> SweepOrders(Turn turn) => Held(turn, ERewardType.RG_NORMAL, Server.Sweeps.SweepOrder) > 0
        ? [Wish.Of("sweep orders", ProtocolType.CS_REQ_ADD_REPEAT_BATTLE_COUNT, 1)]
        : [];

    // What is left goes into mastering a level.
    private void Practise()
    {
        while (!IsTired && See(Next) is { } level && Fight(Battle("old levels", EBT_PVE, level.id)) is not null)
        {
        }

        static CSVLevel.Item? Next(Turn turn) => Mastered(turn) is not null ? null
            : Levels(EGuanQiaType.GQ_Normal)
                .LastOrDefault(level => Campaign.Stars(turn.Player, level) > 0 && HasOrders(turn, level));
    }
}
