using System.Globalization;
using System.Numerics;
using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server;

/// <summary>The arena: a week's ladder of levels, each with points and a series of fights that decide on the next.</summary>
internal static class Arena
{
    private const string ChanceTimer = "arena.chance";
    private const string Wins = "arena.wins";
    private const int FirstChances = 5;
    private const int Percent = 100;

    // Among the opponents, from the weakest to the strongest; in shares of CSVArenaConf.nMatchZhanli.
    private static readonly double[] _offered = [-1, -0.5, 0, 0.5, 1];
    private const double EvenUpTo = 0.75;

    private static readonly ArenaSeason _season = new();

    private static CSVArenaConf.Item Settings => CSVArenaConf.Instance().GetItem(ArenaRules.SettingsRow)!;

    /// <summary>How many of the points that open the day's chests each event earns.</summary>
    private static CSVArenaPoint.Item Gains => CSVArenaPoint.Instance().GetItem(ArenaRules.SettingsRow)!;

    public static void Register(Routes routes)
    {
        routes.Runs(_season);
        routes.On<GameEvent>(ProtocolType.CS_ARENA_FIND_TARGET, Find, Send);
        routes.On(ProtocolType.CS_ARENA_DO_BATTLE, Fight);
        routes.On(ProtocolType.CS_ARENA_CANCEL, turn => turn.Player.Part<ArenaBout>().chosen = 0, Send);
        routes.On<GameEvent>(ProtocolType.CS_ARENA_AUTO_BATTLE, FightAlone, Send);
        routes.On(ProtocolType.CS_ARENA_ADD_BATTLE_COUNT, Buy, Send);
        routes.On(ProtocolType.CS_ARENA_GET_TOTAL_RANK, SendRanking);
        routes.On<GameEvent>(ProtocolType.CS_ARENA_GET_REWARD, static (turn, request) =>
        {
            var arena = Of(turn);
            ArenaChests.Open(turn, EArenaChests.Arena, request.Number(0), arena.iPersonPoint, ref arena.iChestInfo);
        }, Send);
        routes.Settles(EBT_Arena_PVP, Settle);
        routes.Gives(ERewardType.RT_ArenaCount, static (turn, reward) =>
        {
            Of(turn).iBattleCount += reward.Count;
            Send(turn);
        });
        routes.OnTimer(ChanceTimer, (turn, _) =>
        {
            turn.Player.Part<ArenaBout>().waits = false;
            if (turn.Player.Session is not null)
            {
                Send(turn);
            }
        });
        routes.Command("arena POINTS", static (turn, words) =>
        {
            Of(turn).iPersonPoint = words.Number(0);
            Send(turn);
        });
        routes.AtLogin(LoginStep.Company, Send);
        routes.AtLogin(LoginStep.InCity, SendLastRanking);
        routes.EachDay(turn =>
        {
            var arena = Of(turn);
            (arena.iBuyBattleCount, arena.ArenaTargets) = (0, null);
            ArenaChests.SendLeft(turn, EArenaChests.Arena, arena.iPersonPoint, arena.iChestInfo);
            (arena.iPersonPoint, arena.iChestInfo) = (0, 0);
            Send(turn);
        });

        // A season ends with a day.
        routes.TellsEachDay(SendLastRanking);
        routes.ForDemo(DemoStep.Company, turn =>
        {
            var arena = Of(turn);
            (arena.iArenaLevel, arena.iArenaPoint, arena.iAdvancedBattleCount, arena.iAdvancedBattleWinCount) =
                (10, 100, 2, 0b10);
        });
        routes.KeepsTimes<ArenaAsset>(static (arena, times) =>
        {
            times.Past(ref arena.iBattleCountLastRefreshTime);
            times.Past(ref arena.uiRecoverStartTime);
        });
    }

    public static int Level(World world, Player player) => player.IsBot
        ? ArenaRules.ReadStanding(_season.StandingOf(world, player)).Level
        : Math.Max(1, player.Look<ArenaAsset>().iArenaLevel);

    /// <summary>
    /// Sends the state as it is now: the season, the chances that have come back,
    /// and whom the player can fight.
    /// </summary>
    public static void Send(Turn turn)
    {
        var (arena, bout) = (Of(turn), turn.Player.Part<ArenaBout>());
        var settings = turn.World.Settings;
        if (arena.iBattleCount < ArenaRules.MostChances(settings.Number) && !bout.waits)
        {
            bout.waits = true;
            turn.Later((long)arena.iBattleCountLastRefreshTime + ArenaRules.SecondsAChance(settings.Number) - turn.Now, ChanceTimer);
        }

        turn.Send(ProtocolType.SC_ARENA_ASSET, arena);
    }

    /// <summary>
    /// Somebody has attacked the player's defence. If it held, that counts as a win of the day; if not, the attacker joins the
    /// player's opponents, so that he can take revenge.
    /// </summary>
    public static void Defended(Turn turn, Player attacker, bool hasHeld)
    {
        var arena = Of(turn);
        if (hasHeld)
        {
            arena.iPersonPoint += Gains.nWinGain;
            return;
        }

        var foe = Describe(turn, attacker, Power.Of(turn.Player));
        (foe.iBuffType, foe.iBuffParam) = ((int)EArenaBuff.Revenge, 0);
        arena.ArenaTargets!.Remove(arena.ArenaTargets.Find(target => target.iPlayerId == attacker.Id)
            ?? arena.ArenaTargets.MinBy(target => Math.Abs(target.iZhanli - foe.iZhanli))!);
        arena.ArenaTargets = [.. arena.ArenaTargets.Append(foe).OrderBy(static target => target.iZhanli)];
    }

    private static ArenaAsset Of(Turn turn)
    {
        var season = _season.Advance(turn);
        var arena = turn.Player.Part(() =>
            new ArenaAsset { iBattleCount = FirstChances, iArenaLevel = 1, iBattleCountLastRefreshTime = (ulong)turn.Now });
        if (arena.iCurSeasonID != LadderSeason.IdOf(season))
        {
            // Everybody starts again at the first step of his tier.
            arena.iCurSeasonID = LadderSeason.IdOf(season);
            arena.iArenaLevel = Row(arena) is { } row ? row.id - row.nSubType + 1 : 1;
            arena.iArenaPoint = 0;
            EndSeries(arena);
        }

        arena.uiSeasonEndTime = (ulong)_season.CalendarOf(turn.World).StartOf(season.number!.Value + 1);
        Recover(arena, turn.Now, turn.World.Settings);
        Offer(turn, arena);
        return arena;
    }

    private static CSVArenaLevel.Item? Row(ArenaAsset arena) => CSVArenaLevel.Instance().GetItem(arena.iArenaLevel);

    private static void Recover(ArenaAsset arena, long now, OperatorSettings settings)
    {
        var (most, seconds) = (ArenaRules.MostChances(settings.Number), ArenaRules.SecondsAChance(settings.Number));
        var since = Math.Min((long)arena.iBattleCountLastRefreshTime, now);
        var come = Math.Min((now - since) / seconds, Math.Max(0, most - arena.iBattleCount));
        arena.iBattleCount += (int)come;
        arena.iBattleCountLastRefreshTime = (ulong)(arena.iBattleCount >= most ? now : since + (come * seconds));
    }

    // Opponents stay until they are fought or exchanged, unless the player has outgrown them.
    private static void Offer(Turn turn, ArenaAsset arena)
    {
        var (power, bout) = (Power.Of(turn.Player), turn.Player.Part<ArenaBout>());
        var outgrown = Math.Abs(power - bout.offeredFor) > (long)bout.offeredFor * Settings.nMaxTargetZhanli / Percent;
        if (arena.ArenaTargets is not { Count: > 0 } || outgrown)
        {
            arena.ArenaTargets = Draw(turn, power);
            (bout.offeredFor, bout.chosen) = (power, 0);
        }

        // They may be called otherwise now, as bots are in another language.
        arena.ArenaTargets.ForEach(target =>
            target.strName = turn.World.Players.Find(target.iPlayerId)?.Face.playername ?? target.strName);
    }

    private static List<ArenaTarget> Draw(Turn turn, int power)
    {
        var drawn = new List<ArenaTarget>();
        foreach (var place in _offered)
        {
            var wanted = (int)(power * (1 + (place * Settings.nMatchZhanli / Percent)));
            if (Bots.Near(turn.World, wanted, 2, turn.Random, bot => !drawn.Exists(target => target.iPlayerId == bot.Id))
                is { Count: > 0 } near)
            {
                drawn.Add(Describe(turn, turn.Random.One([.. near]), power));
            }
        }

        return drawn;
    }

    private static ArenaTarget Describe(Turn turn, Player bot, int power)
    {
        var (own, edge) = (Power.Of(bot), Settings.nMatchZhanli * EvenUpTo / Percent);
        var match = own < power * (1 - edge) ? EArenaMatch.Weaker
            : own > power * (1 + edge) ? EArenaMatch.Stronger
            : EArenaMatch.Even;
        var (buff, reward) = (EArenaBuff.None, 0);
        if (turn.Random.Next(Percent) < Settings.nStrongBuffProb)
        {
            buff = EArenaBuff.Strong;
        }
        else if (turn.Random.Next(Percent) < CellNumbers.All(Settings.strRewardBuffProb).At(0))
        {
            (buff, reward) = (EArenaBuff.Reward, turn.Random.One([.. CSVArenaBuffReward.Instance().m_kItems.Keys]));
        }

        var generals = Generals(bot);
        return new ArenaTarget
        {
            iPlayerId = bot.Id,
            iPlayerType = (int)match,
            iBuffType = (int)buff,
            iBuffParam = reward,
            strName = bot.Face.playername,
            iAvater = bot.Face.avatarmodel,
            iArenaLevel = Level(turn.World, bot),
            iZhanli = own,
            avatarInfo = bot.Face.avatarInfo,
            iCsvCards = generals.ConvertAll(card => card.cardID),
            iCardSkinIds = generals.ConvertAll(card => card.cardSkinId),
        };
    }

    private static List<OneCard> Generals(Player player) =>
        [.. Troops.Of(player).For(EBT_Arena_PVP).troops!.Select(troop => Cards.Find(player, troop.commandercardguid))
            .OfType<OneCard>()];

    // One of the opponents by his id; 0 exchanges them all.
    private static void Find(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Arena);
        var arena = Of(turn);
        if (request.Number(0) == 0)
        {
            if (Settings.FreeRefreshes(arena, turn.Now) > 0)
            {
                Settings.UseRefresh(arena, turn.Now);
            }
            else
            {
                Assets.Pay(turn, ERewardType.RT_Money, Settings.nRefreshCost);
                Assets.Send(turn);
            }

            arena.iPersonPoint += Gains.nRefreshGain;
            arena.ArenaTargets = null;
            return;
        }

        var target = Offered(arena, request.Number(0));
        Refusal.Unless(arena.iBattleCount > 0, "Arena_NoChance");
        turn.Player.Part<ArenaBout>().chosen = target.iPlayerId;
        var generals = turn.World.Players.Find(target.iPlayerId) is { } bot ? Generals(bot) : [];
        turn.Send(ProtocolType.SC_ARENA_BATTLE_INFO, new ArenaBattleInfo
        {
            iType = target.iBuffType,
            iParam = target.iPlayerId,
            iZhanli = target.iZhanli,
            iArenaLevel = target.iArenaLevel,
            strName = target.strName,
            iCardID = generals.ConvertAll(card => card.cardID),
            iCardAdvLevel = generals.ConvertAll(card => card.cardAdvLevel),
            kTroopInfo = generals,
        });
    }

    private static ArenaTarget Offered(ArenaAsset arena, int id) =>
        arena.ArenaTargets!.Find(target => target.iPlayerId == id) ?? throw new Refusal(Refusal.OpponentChanged);

    private static void Fight(Turn turn)
    {
        var bout = turn.Player.Part<ArenaBout>();
        var target = Offered(Of(turn), bout.chosen);
        Fights.Begin(turn, Set(turn, target));

        // A fight that was still open has been settled by this.
        UseChance(turn);
        (bout.chosen, bout.fought) = (0, target);
        Send(turn);
    }

    private static void FightAlone(Turn turn, GameEvent request)
    {
        Limits.Require(turn, ELimitIndex.LI_Arena);
        var target = Offered(Of(turn), request.Number(0));
        var battle = Set(turn, target);
        UseChance(turn);
        var fight = Fights.Run(turn, battle);
        ArenaFights.Keep(turn, fight);
        Rewards.Grant(turn, Score(turn, target, fight.Won), ERewardSourceType.RST_Arena);
        turn.Did(DeedKind.Fought, (int)EBT_Arena_PVP);
        if (fight.Won)
        {
            turn.Did(DeedKind.Won, (int)EBT_Arena_PVP);
        }

        turn.Event(EGameEvent.GE_ARENA_AUTO_BATTLE_RESULT, fight.Won ? 1 : 0);
    }

    // The player attacks with the plan in use; the one that he has chosen for the arena defends.
    private static BattleData Set(Turn turn, ArenaTarget target)
    {
        var opponent = turn.World.Players.Find(target.iPlayerId) ?? throw new Refusal(Refusal.Gone);
        var (own, his) = (EArenaBuff)target.iBuffType switch
        {
            EArenaBuff.Strong => (0, Settings.nStrongBuff),
            EArenaBuff.Revenge => (Settings.nRevengeBuff, 0),
            _ => (0, 0),
        };
        return Fights.Set(turn, EBT_Arena_PVP,
            Armies.Of(turn.World, turn.Player, EBT_Arena_PVP, Troops.Of(turn.Player).InUse).Times(1 + ((double)own / Percent)),
            Armies.Of(turn.World, opponent, EBT_Arena_PVP).Times(1 + ((double)his / Percent)));
    }

    private static void UseChance(Turn turn)
    {
        var arena = Of(turn);
        Refusal.Unless(arena.iBattleCount > 0, "Arena_NoChance");
        arena.iBattleCount--;
        _season.Act(turn);
    }

    private static void Buy(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_Arena);
        var (arena, settings) = (Of(turn), turn.World.Settings);
        Refusal.Unless(arena.iBattleCount < ArenaRules.MostChances(settings.Number), "UI_Title_Arena03");
        Refusal.Unless(arena.iBuyBattleCount < Settings.nBuyChanceCount, "UI_TopArena09");
        Assets.Pay(turn, ERewardType.RT_Money, ArenaRules.ChancePrice(settings.Number));
        Assets.Send(turn);
        arena.iBattleCount += ArenaRules.ChancesAPurchase(settings.Number);
        arena.iBuyBattleCount++;
        arena.iPersonPoint += Gains.nBuyChanceGain;
    }

    public static void SendRanking(Turn turn)
    {
        Send(turn);
        turn.Send(ProtocolType.SC_ARENA_TOTAL_RANK,
            ArenaSeason.List(turn, _season.Standings(turn), (long)Of(turn).uiSeasonEndTime));
    }

    private static void SendLastRanking(Turn turn) =>
        turn.Send(ProtocolType.SC_ARENA_LAST_TOTAL_RANK, ArenaSeason.List(turn, _season.LastStandings(turn), 0));

    private static void Settle(Turn turn, Fight fight)
    {
        var bout = turn.Player.Part<ArenaBout>();
        if (bout.fought is { } target)
        {
            bout.fought = null;
            ArenaFights.Keep(turn, fight);
            Spoils.OfBattle(turn, Score(turn, target, fight.Won));
            Send(turn);
        }
    }

    /// <summary>Moves the player on the ladder, and gives what the fight is worth.</summary>
    public static List<Reward> Score(Turn turn, ArenaTarget target, bool isWon)
    {
        var arena = Of(turn);
        var level = Row(arena)!;
        arena.iPersonPoint += PointsToday((EArenaBuff)target.iBuffType, isWon);
        var isFirst = isWon && Daily.Count(turn, Wins) == 0;
        List<string> won;
        if (level.IsSeriesOn(arena.iArenaPoint))
        {
            // The day's first win brings what is promised for it, also in a series.
            won =
            [
                isFirst ? level.strEarlyWinnerReward : isWon ? level.strAdvWinnerReward : level.strAdvLoserReward,
                .. GoOn(turn, arena, level, isWon),
            ];
        }
        else
        {
            var points = Math.Max(0, arena.iArenaPoint + level.PointsOf((EArenaMatch)target.iPlayerType, isWon));
            arena.iArenaPoint = level.nAdvNeedPoint > 0 ? Math.Min(points, level.nAdvNeedPoint) : points;
            won = [isFirst ? level.strEarlyWinnerReward : isWon ? level.strNormalWinnerReward : level.strLoserReward];
        }

        if (isWon)
        {
            Daily.Add(turn, Wins);
            won.AddRange(isFirst ? [level.strDailyReward, level.strDailyStoneReward] : []);
            won.Add(target.iBuffType == (int)EArenaBuff.Reward
                ? CSVArenaBuffReward.Instance().GetItem(target.iBuffParam)?.strReward ?? ""
                : "");
            arena.ArenaTargets = null;
        }
        else
        {
            arena.ArenaTargets!.Find(other => other.iPlayerId == target.iPlayerId)?.iBuffType = (int)EArenaBuff.Revenge;
        }

        return Rewards.Read([.. won]);
    }

    // One more fight of the series. It ends as soon as it is decided.
    private static string[] GoOn(Turn turn, ArenaAsset arena, CSVArenaLevel.Item level, bool isWon)
    {
        arena.iAdvancedBattleCount++;
        arena.iAdvancedBattleWinCount |= isWon ? 1 << arena.iAdvancedBattleCount : 0;
        var wins = BitOperations.PopCount((uint)arena.iAdvancedBattleWinCount);
        if (wins >= level.nAdvNeedWinCount
            && CSVArenaLevel.Instance().GetItem(int.Parse(level.strAdvlevel, CultureInfo.InvariantCulture)) is { } next)
        {
            (arena.iArenaLevel, arena.iArenaPoint) = (next.id, 0);
            EndSeries(arena);
            turn.Event(EGameEvent.GE_ArenLevelUp, next.id);
            return [next.strLevelUpReward, next.strLevelUpStoneReward];
        }

        if (wins + level.nTotalBattleCount - arena.iAdvancedBattleCount < level.nAdvNeedWinCount)
        {
            arena.iArenaPoint = Math.Max(0, arena.iArenaPoint - level.nAdvLoseReducePoint);
            EndSeries(arena);
        }

        return [];
    }

    private static int PointsToday(EArenaBuff buff, bool isWon) => (buff, isWon) switch
    {
        (_, false) => Gains.nFailGain,
        (EArenaBuff.Strong, _) => Gains.nStrongGain,
        (EArenaBuff.Revenge, _) => Gains.nRevengeGain,
        (EArenaBuff.Reward, _) => Gains.nWinGain + Gains.nSpecialGain,
        _ => Gains.nWinGain,
    };

    private static void EndSeries(ArenaAsset arena) => (arena.iAdvancedBattleCount, arena.iAdvancedBattleWinCount) = (0, 0);

    private sealed class ArenaBout
    {
        /// <summary>The opponent on whose formation the player looks; 0 for none.</summary>
        public int chosen;

        public ArenaTarget? fought;

        /// <summary>The player's power when the opponents were drawn.</summary>
        public int offeredFor;

        /// <summary>A timer runs for the next chance.</summary>
        public bool waits;
    }
}
