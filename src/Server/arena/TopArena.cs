using Shared;
using velmorprotocol;
using static Shared.EBattleType;
using static Shared.ETopArenaOp;

namespace Server;

/// <summary>
/// The top arena: a score that rises and falls, also while the player is away and only his defence plan is there. The server
/// fights its battles itself, so the game only shows them.
/// </summary>
internal static class TopArena
{
    private const string Won = "toparena.won";
    private const string Bought = "toparena.bought";
    private const int Chance = (int)ENormalRewardType.RNT_TOPARENA_CHANCE;
    private const int Percent = 100;
    private const int UnclaimedTitles = 79;

    // Outcomes as CSVTopArenaEveryReward names them.
    private const string Defeat = "0", Victory = "1", FirstVictory = "2";

    // Every state carries the battles of the log, and a message has room for 64 KB.
    private const int MostDefences = 8;
    private const int RoomForDefences = 50_000;

    private const int Candidates = 6;

    private static readonly TopArenaSeason _season = new();
    private static readonly velmorSerializer _serializer = new();

    private static CSVTopArenaConf.Item Settings => TopArenaSeason.Settings;

    public static void Register(Routes routes)
    {
        routes.Runs(_season);
        On(ETA_INFO, static (_, _) => { });
        On(ETA_FIND_TARGET, static (turn, _) => Find(turn));
        routes.On<GameEvent>(ProtocolType.CS_TOPARENA, ETA_DO_BATTLE, static (turn, _) => Fight(turn));
        On(ETA_GET_REWARD, TakeReward);
        On(ETA_CANCEL_BATTLE, static (turn, _) => turn.Player.Part<TopArenaStanding>().target = 0);
        On(ETA_READ_RECORD,
            static (turn, _) => turn.Player.Part<TopArenaStanding>().defences.ForEach(static defence => defence.isRead = true));
        On(ETA_BUY_CHANCE, static (turn, _) => Buy(turn));
        On(ETA_OPEN_UI, static (turn, _) => turn.Player.Part<TopArenaStanding>().hasNotSeenSeason = false);
        routes.Settles(EBT_TopArena, Settle);
        routes.EachDay(static turn =>
        {
            var missing = Settings.nAutoBattleChance - Assets.Held(turn.Player, ERewardType.RG_NORMAL, Chance);
            Assets.Add(turn.Player, ERewardType.RG_NORMAL, Math.Max(0, missing), Chance);
            Assets.Send(turn);
            var own = Of(turn);
            ArenaChests.SendLeft(turn, EArenaChests.TopArena, own.foughtToday, own.openedToday);
            (own.foughtToday, own.openedToday) = (0, 0);
        });
        routes.TellsEachDay(static turn => Send(turn, ETA_INFO));
        routes.AtLogin(LoginStep.Company, BeAttacked);
        routes.AtOpening(ELimitIndex.LI_TopArena, static turn => Send(turn, ETA_INFO));
        routes.AtLeaving(static turn => turn.Player.Part<TopArenaStanding>().seen = turn.Now);
        routes.Ranks(ERankType.ERT_TopArena, static turn => Rows(turn, _season.Standings(turn)), static turn => turn.Player.Id,
            _season.CalendarOf);
        routes.Ranks(ERankType.ERT_TopArena_Last, static turn => Rows(turn, _season.LastStandings(turn)),
            static turn => turn.Player.Id);
        routes.Command("besiege", static (turn, _) => Attack(turn));
        routes.ForDemo(DemoStep.Company, static turn =>
        {
            var own = Of(turn);
            (own.score, own.highest, own.highestEver, own.titleRewards) = (1370, 1420, 1655, 0b110);
            Assets.Add(turn.Player, ERewardType.RG_NORMAL,
                Settings.nAutoBattleChance - Assets.Held(turn.Player, ERewardType.RG_NORMAL, Chance), Chance);
            for (var attack = 3; attack > 0; attack--)
            {
                turn.World.Clock.At(turn.Now - (attack * AwayAttacks.HoursAnAttack * ServerClock.SecondsAnHour), () => Attack(turn));
            }
        });

        // The state follows a success; a refusal gives its own reason.
        void On(ETopArenaOp operation, Action<Turn, GameEvent> run) =>
            routes.On<GameEvent>(ProtocolType.CS_TOPARENA, operation, (turn, request) =>
            {
                run(turn, request);
                Send(turn, operation);
            });
        routes.KeepsTimes<TopArenaStanding>(static (own, times) => times.Past(ref own.seen));
    }

    /// <summary>What the player's title adds to the souls of secret battles, in thousandths; 0 for nothing.</summary>
    public static int SoulsRatio(Turn turn) => !Limits.Has(turn.Player, ELimitIndex.LI_TopArena) ? 0
        : CSVTopArenaJifenRichRatio.Instance().m_kItems.Values.LastOrDefault(row => row.nJiFen <= Of(turn).score)?.nRatio ?? 0;

    private static IEnumerable<SCTopItem> Rows(Turn turn, List<(Player Player, int Standing)> standings) =>
        standings.Take(Settings.nRankNum).Select(row => Ranking.Row(turn, row.Player, row.Standing));

    private static TopArenaStanding Of(Turn turn)
    {
        var (season, own) = (_season.Advance(turn), turn.Player.Part<TopArenaStanding>());
        var isOpen = Limits.Has(turn.Player, ELimitIndex.LI_TopArena);
        var isNew = own.season != LadderSeason.IdOf(season);
        if (isNew)
        {
            SendTitles(turn, own);
        }

        if (isNew || (own.isTooEarly && isOpen))
        {
            (own.season, own.hasNotSeenSeason, own.isTooEarly) = (LadderSeason.IdOf(season), true, !isOpen);
            own.score = own.firstScore = own.highest = TopArenaSeason.FirstScore(turn.Player);
            own.highestEver = Math.Max(own.highestEver, own.score);
            (own.titleRewards, own.winsInARow, own.target) = (0, 0, 0);
        }

        return own;
    }

    /// <summary>Mails the player what a season's titles have earned and he hasn't taken.</summary>
    private static void SendTitles(Turn turn, TopArenaStanding own)
    {
        if (own.season == 0 || !Limits.Has(turn.Player, ELimitIndex.LI_TopArena))
        {
            return;
        }

        var left = Rewards.Summed(CSVTopArenaReward.Instance().m_kItems.Values.Where(row => IsWaiting(own, row))
            .SelectMany(static row => Mails.Attachments(row.nRewardMail)));
        if (left.Count > 0)
        {
            Mails.Send(turn, UnclaimedTitles, left);
        }
    }

    private static bool IsWaiting(TopArenaStanding own, CSVTopArenaReward.Item row) =>
        row.nType == (int)ETopArenaReward.Title && TopArenaRules.TitleOf(own.highest)?.id >= row.nCond
        && (own.titleRewards & (1 << row.nLevel)) == 0;

    private static void Send(Turn turn, ETopArenaOp operation)
    {
        var own = Of(turn);
        var target = operation == ETA_FIND_TARGET ? turn.World.Players.Find(own.target) : null;
        turn.Send(ProtocolType.SC_TOPARENA, new SCTopArena
        {
            iOpType = (int)operation,
            iBattleCount = own.foughtToday,
            iActiveReward = own.openedToday,
            iDailyWin = Daily.Count(turn, Won),
            bFirstReward = Daily.Count(turn, Won) > 0,
            bIsNewSeason = own.hasNotSeenSeason,
            iContinueWin = own.winsInARow,
            iSeasonId = own.season,
            uiSeasonEndTime = (uint)_season.CalendarOf(turn.World).StartOf(own.season),
            iBattleChance = Assets.Held(turn.Player, ERewardType.RG_NORMAL, Chance),
            iChanceBuyCount = Daily.Count(turn, Bought),
            iMyScore = own.score,
            iMaxScore = own.highest,
            iInitScore = own.firstScore,
            iHistoryMaxScore = own.highestEver,
            iRiseReward = own.titleRewards,
            iStageRewardLevels = [.. own.advanceRewards],
            kTopArenaRecord = Log(turn.World, own),
            kBattleAbstract = target is null ? null
                : new BattleAbstract { defence = PublishedRecord.InShort(Armies.Of(turn.World, target, EBT_TopArena)) },
            avatarInfo = target?.Face.avatarInfo,
            iTargetScore = target is null ? 0 : _season.StandingOf(turn.World, target),
        });
    }

    // Oldest first. What is too old, or too much for one message, is left out.
    private static List<TopArenaRecord> Log(World world, TopArenaStanding own)
    {
        var (log, room) = (new List<TopArenaRecord>(), RoomForDefences);
        foreach (var defence in own.defences.AsEnumerable().Reverse())
        {
            if (Records.Find(world, defence.battle) is not { } info
                || world.Now - info.time > Settings.nRecordExpire * ServerClock.SecondsADay)
            {
                continue;
            }

            var record = new TopArenaRecord { kBattleData = info.battledata, iScore = defence.score, bIsRead = defence.isRead };
            room -= (int)_serializer.Serialize(record).Length;
            if (room >= 0)
            {
                log.Insert(0, record);
            }
        }

        return log;
    }

    private static void Find(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_TopArena);
        Refusal.Unless(Assets.Held(turn.Player, ERewardType.RG_NORMAL, Chance) > 0, "TopArena_NoChance");
        var own = Of(turn);

        // Bots that stand about as high as he does, so that only the stronger one climbs on.
        var near = turn.World.Players.Bots.Where(bot => bot.Id != own.target)
            .OrderBy(bot => Math.Abs(_season.StandingOf(turn.World, bot) - own.score)).Take(Candidates).ToArray();
        Refusal.Unless(near.Length > 0, "TopArena_Nobody");
        own.target = turn.Random.One(near).Id;
    }

    private static void Fight(Turn turn)
    {
        var own = Of(turn);
        var target = turn.World.Players.Find(own.target) ?? throw new Refusal(Refusal.Gone);
        Assets.Pay(turn, ERewardType.RG_NORMAL, 1, Chance);
        Assets.Send(turn);
        own.target = 0;
        _season.Act(turn);
        Fights.Begin(turn, Fights.Set(turn, EBT_TopArena,
            Favour(own, Armies.Of(turn.World, turn.Player, EBT_TopArena, Troops.Of(turn.Player).InUse)),
            Favour(own, Armies.Of(turn.World, target, EBT_TopArena))));
    }

    /// <summary>The generals of the season's theme are stronger, on either side.</summary>
    private static BattleTroop Favour(TopArenaStanding own, BattleTroop army)
    {
        foreach (var favoured in TopArenaRules.Favoured(Settings, own.season))
        {
            var more = 1 + (CellNumbers.First(favoured.strAttrUp) / (double)Percent);
            foreach (var warrior in army.warriors?.Where(warrior => StarUp.IsOf(favoured.nCard, warrior.csvid)) ?? [])
            {
                (warrior.nForce, warrior.nIntelligence, warrior.nTroops) =
                    ((int)(warrior.nForce * more), (int)(warrior.nIntelligence * more), (int)(warrior.nTroops * more));
            }
        }

        return army;
    }

    private static void Settle(Turn turn, Fight fight)
    {
        var own = Of(turn);
        Score(own, fight.Won ? Settings.nAttackWinScore : Settings.nAttackFailScore);
        own.winsInARow = fight.Won ? own.winsInARow + 1 : 0;
        own.foughtToday++;
        string[] outcomes = !fight.Won ? [Defeat] : Daily.Count(turn, Won) == 0 ? [Victory, FirstVictory] : [Victory];
        Daily.Add(turn, Won, fight.Won ? 1 : 0);
        var bags = CSVTopArenaEveryReward.Instance().m_kItems.Values.Where(row => outcomes.Contains(row.strIfWin))
            .SelectMany(static row => row.iRewardId);
        Spoils.OfBattle(turn, bags.Where(static bag => bag != 0).SelectMany(bag => Spoils.Roll(turn, bag, 1)));
        Send(turn, ETA_DO_BATTLE);
    }

    private static void Score(TopArenaStanding own, int points)
    {
        own.score = Math.Max(0, own.score + points);
        own.highest = Math.Max(own.highest, own.score);
        own.highestEver = Math.Max(own.highestEver, own.score);
    }

    private static void Buy(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_TopArena);
        Refusal.Unless(Assets.Held(turn.Player, ERewardType.RG_NORMAL, Chance) < Settings.nMaxBattleChance, "UI_TopArena08");
        Daily.Use(turn, Bought, Settings.nBuyChanceMaxTime, reason: "UI_TopArena09");
        Assets.Pay(turn, ERewardType.RT_Money, Settings.nBuyChancePrice);
        Assets.Add(turn.Player, ERewardType.RG_NORMAL, Settings.nBuyChanceReward, Chance);
        Assets.Send(turn);
    }

    private static void TakeReward(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_TopArena);
        var (own, type, level) = (Of(turn), (ETopArenaReward)request.Number(0), request.Number(1));
        if (type == ETopArenaReward.Active)
        {
            ArenaChests.Open(turn, EArenaChests.TopArena, level, own.foughtToday, ref own.openedToday);
            return;
        }

        var row = CSVTopArenaReward.Instance().m_kItems.Values.FirstOrDefault(row =>
            row.nType == (int)type && row.nLevel == level);
        Refusal.Unless(row is not null && type is ETopArenaReward.Title or ETopArenaReward.Advance, Refusal.Malformed);
        if (type == ETopArenaReward.Title)
        {
            Refusal.Unless(TopArenaRules.TitleOf(own.highest)?.id >= row!.nCond, Refusal.NotEarned);
            Refusal.Unless((own.titleRewards & (1 << level)) == 0, Refusal.AlreadyDone);
            own.titleRewards |= 1 << level;
        }
        else
        {
            Refusal.Unless(own.highestEver >= row!.nCond, Refusal.NotEarned);
            Refusal.Unless(!own.advanceRewards.Contains(level), Refusal.AlreadyDone);
            own.advanceRewards.Add(level);
        }

        var rewards = Mails.Attachments(row.nRewardMail);
        Rewards.RequireRoom(turn, rewards);
        Rewards.Grant(turn, rewards, ERewardSourceType.RST_Arena);
    }

    // Somebody comes for every four hours away, at the hour at which he would have come.
    private static void BeAttacked(Turn turn)
    {
        var own = Of(turn);
        var seen = own.seen;
        own.seen = turn.Now;
        if (seen != 0 && Limits.Has(turn.Player, ELimitIndex.LI_TopArena))
        {
            AwayAttacks.Make(turn, seen, Attack);
        }
    }

    private static void Attack(Turn turn)
    {
        var own = turn.Player.Part<TopArenaStanding>();
        if (Armies.Of(turn.World, turn.Player, EBT_TopArena) is not { warriors.Count: > 0 } army
            || Bots.Near(turn.World, Power.Of(turn.Player), Candidates, turn.Random) is not { Count: > 0 } near)
        {
            return;
        }

        var fight = Fights.Run(turn,
            Fights.Set(turn, EBT_TopArena, Favour(own, Armies.Of(turn.World, turn.Random.One([.. near]), EBT_TopArena)),
                Favour(own, army)));
        var score = fight.Won ? Settings.nDefenceFailScore : Settings.nDefenceWinScore;
        Score(own, score);
        own.defences.Add(new TopArenaStanding.Defence { battle = fight.Info.bid!, score = score });
        own.defences.RemoveRange(0, Math.Max(0, own.defences.Count - MostDefences));
    }
}
