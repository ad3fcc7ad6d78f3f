using Shared;
using velmorprotocol;
using static Shared.ERuneEventType;
using static Shared.RuneType;

namespace Server;

/// <summary>The Rune Road: three chains of levels that start over every week, or earlier for a price.</summary>
internal static class RuneDungeon
{
    private const int Region = 0;
    private const int BestTakenApart = 3;
    private const int UnopenedBoxes = 81;

    // The seconds of a fight, as bots have them in the rankings.
    private const int QuickestBot = 25, SlowestBot = 70;

    // What a battle notes for its end, behind the two numbers that are the client's.
    private const int SeasonNote = 2, DecomposeNote = 3;

    public static void Register(Routes routes)
    {
        On(ER_FIGHT_RUNE_LEVEL_TARGET, FindTarget, null);
        On(ER_RUNE_LEVEL_SAODANG, SweepUp, SendAll);
        On(ER_RUNE_LEVEL_RESET, BeginAnew, SendAll);
        On(ER_RUNE_LEVEL_DIRECTLY_PASS, PassOne, SendAll);
        On(RR_RUNE_LEVEL_REWARD_BOX, OpenBox, SendAll);
        routes.On<CSBattle>(ProtocolType.CS_RUNE_DO_BATTLE, Begin);
        routes.AtLogin(LoginStep.Things, turn =>
        {
            SendAll(turn);
            SendPortraits(turn);
        });
        routes.EachDay(SendAll);
        routes.AtOpening(ELimitIndex.LI_RuneLevel, SendAll);
        foreach (var (mode, ranking) in ((RuneType, ERankType)[])
            [(Hundred, ERankType.ERT_Rune), (FierceBattle, ERankType.ERT_FierceBattle), (Kyushu, ERankType.ERT_Kyushu)])
        {
            routes.Settles(RuneRoad.BattleOf(mode), (turn, fight) => Settle(turn, fight, mode));
            routes.Ranks(ranking, (_, player) => Best(player, mode) is > 0 and var stage && mode != Hundred
                ? StageScore.Pack(ranking, stage, SecondsOf(player, mode)) : Best(player, mode));
        }
        routes.KeepsTimes<Dungeon>(static (own, times) =>
        {
            times.Week(ref own.season);
            times.Day(ref own.day, first: 1);
            own.modes?.ForEach(mode => times.End(ref mode.iSeasonEndTime, 7 * ServerClock.SecondsADay));
        });

        void On(ERuneEventType operation, Action<Turn, GameEvent, RuneLevelInfo> run, Action<Turn>? state) =>
            routes.On<GameEvent>(ProtocolType.CS_RUNE_EVENT, operation, (turn, request) =>
            {
                var mode = request.uintparam is [var first, ..] && first < RuneRoad.Modes
                    ? (RuneType)first
                    : throw new Refusal(Refusal.Malformed);
                RequireOpen(turn, mode);
                run(turn, request, Of(turn).modes![(int)mode]);
            }, state);
    }

    /// <summary>A player who hasn't reached the road yet is sent no season.</summary>
    public static void SendAll(Turn turn)
    {
        var isOpen = Limits.Has(turn.Player, ELimitIndex.LI_RuneLevel);
        Of(turn).modes!.ForEach(mode =>
            turn.Send(ProtocolType.SC_RUNE_LEVEL_INFO, isOpen ? mode : new RuneLevelInfo { iType = mode.iType }));
    }

    // Whom each level shows.
    private static void SendPortraits(Turn turn)
    {
        foreach (var levels in CSVRuneLevel.Instance().m_kItems.Values.GroupBy(RuneRoad.ModeOf))
        {
            turn.Send(ProtocolType.SC_RUNE_LEVEL_SHOW_INFO, new RuneLevelShowInfo
            {
                iType = (int)levels.Key,
                kLevels = [.. levels.Select(row => row.id % RuneRoad.IdsOfAMode)],
                kShowCards = [.. levels.Select(row => row.nShowCSVId)],
            });
        }
    }

    /// <summary>For the demo account.</summary>
    public static void Reach(Turn turn, RuneType mode, int current, int best)
    {
        var state = Of(turn).modes![(int)mode];
        (state.iCurLevel, state.iMaxLevel) = (current, best);
    }

    private static void RequireOpen(Turn turn, RuneType mode)
    {
        Limits.Require(turn, ELimitIndex.LI_RuneLevel);
        Limits.Require(turn, RuneRoad.SystemOf(mode));
    }

    private static CSVRuneLevelConfig.Item Settings(RuneLevelInfo state) => RuneRoad.Settings(Region, (RuneType)state.iType)!;

    private static Dungeon Of(Turn turn)
    {
        var own = turn.Player.Part(() =>
            new Dungeon { modes = [.. Enumerable.Range(0, RuneRoad.Modes).Select(mode => new RuneLevelInfo { iType = mode })] });
        var (week, day) = (ServerClock.Weeks(turn.World).At(turn.Now), ServerClock.Day(turn.World));
        if (own.season < week.Cycle)
        {
            MailBoxes(turn, own.modes![(int)FierceBattle]);
            own.season = week.Cycle;
            own.modes = own.modes!.ConvertAll(old =>
                new RuneLevelInfo { iType = old.iType, iMaxLevel = old.iMaxLevel, iSeasonEndTime = (int)week.End });
            own.day = 0;
        }

        if (own.day <= day)
        {
            own.day = day + 1;
            own.modes!.ForEach(mode => mode.iDirectlyPassCount = Math.Max(mode.iDirectlyPassCount,
                RuneRoad.Settings(Region, Hundred)!.nDirectlyPassCount));
        }

        return own;
    }

    // Bots have come as far as their power carries them.
    private static int Best(Player player, RuneType mode) => player.IsBot
        ? CSVRuneLevel.Instance().m_kItems.Values.Count(row => RuneRoad.ModeOf(row) == mode && row.nZhanli <= Power.Of(player))
        : player.Look<Dungeon>().modes?[(int)mode].iMaxLevel ?? 0;

    /// <summary>How long the fight for the farthest stage took.</summary>
    private static int SecondsOf(Player player, RuneType mode) => player.IsBot
        ? QuickestBot + (player.Id * (1 + (int)mode) % SlowestBot)
        : player.Look<Dungeon>().seconds.GetValueOrDefault((int)mode);

    private static CSVRuneLevel.Item Current(Turn turn, RuneLevelInfo state)
    {
        var row = RuneRoad.Level((RuneType)state.iType, state.iCurLevel) ?? throw new Refusal("UI_Rune_Level24");
        Refusal.Unless(Power.Of(turn.Player) >= row.nZhanliLimit, Refusal.NotEarned);
        return row;
    }

    private static CSVRuneLevel.Item Challenge(Turn turn, RuneLevelInfo state)
    {
        Refusal.Unless(state.iFailCount < Settings(state).nFailCount, "UI_Rune_Level15");
        return Current(turn, state);
    }

    // The game offers this choice only on the first road, but sends it with all of them.
    private static bool TakesApart(RuneLevelInfo state, bool isWanted) => isWanted && state.iType == (int)Hundred;

    private static void FindTarget(Turn turn, GameEvent request, RuneLevelInfo state)
    {
        var row = Challenge(turn, state);
        turn.Send(ProtocolType.SC_RUNE_LEVEL_BATTLE_INFO, new RuneLevelBattleInfo
        {
            iType = state.iType,
            iLevel = state.iCurLevel,
            iParam = row.nCSVLevelId,
            iZhanli = row.nZhanli,
            strName = CSVCard.Instance().GetItem(row.nShowCSVId)?.strName,
        });
    }

    private static void Begin(Turn turn, CSBattle request)
    {
        // A fight that was left counts as lost before the defeats are counted, or there would be one try more.
        Fights.Drop(turn);
        var state = Of(turn).modes!.Find(mode => (int)RuneRoad.BattleOf((RuneType)mode.iType) == request.battleType)
            ?? throw new Refusal(Refusal.Malformed);
        RequireOpen(turn, (RuneType)state.iType);
        var row = Challenge(turn, state);
        Refusal.Unless(request.battleValue == state.iCurLevel, Refusal.OpponentChanged);
        var type = (EBattleType)request.battleType;
        var enemy = Armies.Of(CSVLevel.Instance().GetItem(row.nCSVLevelId)!).Times(row.fRate);
        Fights.Begin(turn, Fights.Set(turn, type, Armies.Of(turn.World, turn.Player, type), enemy),
            state.iCurLevel, 0, (int)Of(turn).season, TakesApart(state, request.autoDecomposeMWeapon) ? 1 : 0);
    }

    private static void Settle(Turn turn, Fight fight, RuneType mode)
    {
        var own = Of(turn);
        var state = own.modes![(int)mode];
        var (isOfTheWeek, decompose) = (fight.Notes.ElementAtOrDefault(SeasonNote) == (int)own.season,
            fight.Notes.ElementAtOrDefault(DecomposeNote) != 0);
        if ((isOfTheWeek && fight.Notes[0] != state.iCurLevel) || RuneRoad.Level(mode, fight.Notes[0]) is not { } row)
        {
            return;
        }

        if (!isOfTheWeek)
        {
            // Last week's victory brings its spoils; the new week has only just begun.
            if (fight.Won)
            {
                var goods = new List<Reward>();
                var listed = Award(turn, Draw(turn, row, isFirst: false), decompose, goods);
                Rewards.Give(turn, goods);
                turn.Send(ProtocolType.SC_MWEAPON_BATTLE_REWARD, new RepeatBattleResult { resources = listed });
            }
        }
        else if (fight.Won)
        {
            var before = state.iMaxLevel;
            turn.Send(ProtocolType.SC_MWEAPON_BATTLE_REWARD, Win(turn, state, state.iCurLevel + 1, decompose)[0]);
            if (state.iMaxLevel > before)
            {
                own.seconds[(int)mode] = fight.Seconds;
            }
        }
        else
        {
            state.iFailCount++;
        }

        turn.Send(ProtocolType.SC_RUNE_LEVEL_INFO, state);
    }

    /// <summary>
    /// Takes the player on to this level, and gives what those before it bring:
    /// all at once, so that a full bag means few letters.
    /// </summary>
    private static List<RepeatBattleResult> Win(Turn turn, RuneLevelInfo state, int end, bool decompose)
    {
        var (results, goods) = (new List<RepeatBattleResult>(), new List<Reward>());
        while (state.iCurLevel < end && RuneRoad.Level((RuneType)state.iType, state.iCurLevel) is { } row)
        {
            results.Add(new RepeatBattleResult
            {
                index = results.Count,
                resources = Award(turn, Draw(turn, row, state.iCurLevel >= state.iMaxLevel), decompose, goods),
            });
            state.iCurLevel++;
            state.iMaxLevel = Math.Max(state.iMaxLevel, state.iCurLevel);
            state.iScore += state.iType == (int)FierceBattle ? 1u : 0;
        }

        Rewards.Give(turn, goods);
        return results;
    }

    private static List<Reward> Draw(Turn turn, CSVRuneLevel.Item row, bool isFirst)
    {
        List<Reward> won =
        [
            .. from bag in row.nRuneDropId.Zip(row.nRuneDropCount)
               where bag.First != 0
               from _ in Enumerable.Range(0, bag.Second)
               select Draws.FromBag(turn.Random, bag.First).Reward,
        ];
        if (isFirst)
        {
            won.AddRange(from bag in RuneRoad.FirstBags(row)
                         from item in CSVMagicWeaponBag.Instance().ContentOf(bag)
                         select new Reward((ERewardType)item.nItemClass, CellNumbers.First(item.nItemType), item.nItemCount));
        }

        return won;
    }

    // Runes are listed with their guids; without one they were taken apart.
    // The rest, and runes without room, are still to be given.
    private static List<stGoods> Award(Turn turn, List<Reward> won, bool decompose, List<Reward> goods)
    {
        var (listed, before) = (new List<stGoods>(), goods.Count);
        foreach (var reward in won)
        {
            var row = reward.Kind == ERewardType.RT_Rune ? CSVRune.Instance().GetItem(reward.Parameter) : null;
            var isTakenApart = decompose && row?.nQuality <= BestTakenApart;
            if (row is not null && (isTakenApart || Bags.RoomForRunes(turn.Player) > 0))
            {
                listed.Add(new stGoods
                {
                    goodType = (int)ERewardType.RT_Rune,
                    count = 1,
                    param = [row.id, isTakenApart ? 0 : Runes.Add(turn, row.id).iGuid],
                });
                goods.AddRange(isTakenApart ? RuneWork.Remains(row, 0) : []);
            }
            else
            {
                goods.Add(reward);
            }
        }

        return [.. listed, .. Rewards.AsGoods(goods.Skip(before))];
    }

    private static void SweepUp(Turn turn, GameEvent request, RuneLevelInfo state)
    {
        var end = RuneRoad.SweepEnd(state.iMaxLevel, Settings(state));
        Refusal.Unless(state.iCurLevel < end, "UI_Rune_Level32");
        var results = Win(turn, state, end, TakesApart(state, request.Number(0) != 0));
        Sweeps.Count(turn, RuneRoad.BattleOf((RuneType)state.iType), results.Count);
        turn.Send(ProtocolType.SC_RLT_REPEAT_BATTLE, new RepeatBattleResultList { kResult = results });
    }

    private static void BeginAnew(Turn turn, GameEvent request, RuneLevelInfo state)
    {
        var settings = Settings(state);
        Refusal.Unless(state.iCurLevel > 0 || state.iFailCount >= settings.nFailCount, "UI_Rune_Level10");
        Refusal.Unless(state.iResetCount < settings.nMaxResetCount, "UI_Rune_Level13");
        Assets.Pay(turn, ERewardType.RT_Money, RuneRoad.ResetPrice(state.iResetCount, settings));
        Assets.Send(turn);
        (state.iCurLevel, state.iFailCount, state.iResetCount) = (0, 0, state.iResetCount + 1);
    }

    private static void PassOne(Turn turn, GameEvent request, RuneLevelInfo state)
    {
        Refusal.Unless(state.iType != (int)FierceBattle, Refusal.Malformed);
        Refusal.Unless(state.iDirectlyPassCount > 0, "UI_Rune_Level_Directly_Pass_Count_Not_Enough");
        Current(turn, state);
        state.iDirectlyPassCount--;
        turn.Send(ProtocolType.SC_RUNE_DIRECTLY_PASS,
            new RepeatBattleResultList { kResult = Win(turn, state, state.iCurLevel + 1, TakesApart(state, request.Number(1) != 0)) });
    }

    private static void OpenBox(Turn turn, GameEvent request, RuneLevelInfo state)
    {
        var (settings, box) = (Settings(state), request.Number(0));
        var medals = RuneRoad.Medals(settings);
        Refusal.Unless(state.iType == (int)FierceBattle && box >= 0 && box < medals.Length, Refusal.Malformed);
        Refusal.Unless((state.iRewardBox & (1u << box)) == 0, Refusal.AlreadyDone);
        Refusal.Unless(state.iScore >= medals[box], Refusal.NotEarned);
        state.iRewardBox |= 1u << box;
        Rewards.Grant(turn, InBox(settings, box), ERewardSourceType.RST_RUNE_LEVEL_OPEN_BOX);
    }

    // What the player has earned in a week isn't lost with it.
    private static void MailBoxes(Turn turn, RuneLevelInfo state)
    {
        var settings = Settings(state);
        List<Reward> left =
        [
            .. from medal in RuneRoad.Medals(settings).Index()
               where state.iScore >= medal.Item && (state.iRewardBox & (1u << medal.Index)) == 0
               from reward in InBox(settings, medal.Index)
               select reward,
        ];
        if (left.Count > 0)
        {
            Mails.Send(turn, UnopenedBoxes, left);
        }
    }

    private static List<Reward> InBox(CSVRuneLevelConfig.Item settings, int box) =>
    [
        .. RuneRoad.MedalRewards(settings)[box].Select(CSVResourceItem.Instance().GetItem).OfType<CSVResourceItem.Item>()
            .Select(item => new Reward((ERewardType)item.nItemClass, CellNumbers.First(item.nItemType), item.nItemCount)),
    ];
}

/// <summary>How far a player has come on the Rune Road.</summary>
internal sealed class Dungeon
{
    public List<RuneLevelInfo>? modes;

    /// <summary>The week that the levels belong to.</summary>
    public long season;

    /// <summary>The first day on which the free passes are filled up again.</summary>
    public int day;

    /// <summary>By mode, what the fight for the farthest stage took.</summary>
    public Dictionary<int, int> seconds = [];
}
