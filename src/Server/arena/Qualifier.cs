using Shared;
using velmorprotocol;
using static Shared.EBattleType;

namespace Server;

/// <summary>The qualifier of the world cup: one opponent after the other, and points for every fight.</summary>
internal static class Qualifier
{
    public const int PointsOfAWin = 10;

    private const int Listed = 50;
    private const int Candidates = 8;
    private const int PointsAStep = 2;
    private const int LongestStreak = 5;
    private const int PointsOfALoss = 3;

    // The shortest time from one fight to the next, in seconds, and the fastest speed at which one can be watched.
    private const int ShortestFight = 15;
    private const int FastestView = 2;

    // Lines of fights among bots come at this pace, and nobody reads further back.
    private const int SecondsALine = 7;
    private const int LinesKept = 30;

    private const int PlainFight = 1;
    private const int Upset = 2;

    private static Cup Cup => Cup.Instance;

    public static void Register(Routes routes)
    {
        routes.Runs(Cup);
        routes.On(ProtocolType.CS_COMPETITOR_FIND_TARGET, Find);
        routes.On(ProtocolType.CS_COMPETITOR_DO_BATTLE_TARGET, Fight);
        routes.On(ProtocolType.CS_COMPETITOR_CANCEL_FIND_TARGET, Cancel);
        routes.On(ProtocolType.CS_COMPETITOR_REQ_RANK_INFO, SendRanking);
        routes.On<GameEvent>(ProtocolType.CS_COMPETITOR_REQ_BATTLE_INFO, SendLines);
        routes.Settles(EBT_Competitor, Settle);
        routes.AtLogin(LoginStep.InCity, static turn => SendPoints(turn, Cup.Advance(turn)));
    }

    private static int PointsOf(int streak) => PointsOfAWin + (PointsAStep * Math.Min(streak, LongestStreak));

    private static bool IsOpen(Turn turn) => Cup.StageNow(turn) == ECompetitorStage.ECOMP_STAGE_OPENED;

    private static CupState.Entry? EntryOf(Turn turn, Cycle<CupState> cycle) =>
        cycle.state.entries.GetValueOrDefault(turn.Player.Id);

    private static void SendPoints(Turn turn, Cycle<CupState> cycle) => turn.Event(EGameEvent.GE_Competitor_Aesset,
        EntryOf(turn, cycle)?.points ?? 0, EntryOf(turn, cycle)?.wins ?? 0, 0);

    // The game asks every six seconds until somebody comes.
    private static void Find(Turn turn)
    {
        Limits.Require(turn, ELimitIndex.LI_Arena);
        if (!IsOpen(turn))
        {
            Cancel(turn);
            turn.Event(EGameEvent.GE_PopMessageBox, [], ["UI_WorldCup_Notice17"]);
            return;
        }

        if (!HasArmy(turn))
        {
            return;
        }

        var cycle = Cup.Act(turn);
        var entry = EntryOf(turn, cycle) ?? (cycle.state.entries[turn.Player.Id] = new CupState.Entry());
        if (turn.Now < entry.next)
        {
            return;
        }

        var near = Bots.Near(turn.World, Power.Of(turn.Player), Candidates, turn.Random, bot => bot.Id != entry.target);
        if (near.Count == 0)
        {
            return;
        }

        var bot = turn.Random.One([.. near]);
        var cards = Cards.Commanders(bot).ToList();
        entry.target = bot.Id;
        turn.Send(ProtocolType.SC_COMPETITOR_BATTLE_INFO, new ArenaBattleInfo
        {
            iParam = bot.Id,
            iZhanli = Power.Of(bot),
            iArenaLevel = Arena.Level(turn.World, bot),
            strName = bot.Face.playername,
            iCardID = cards.ConvertAll(static card => card.cardID),
            iCardAdvLevel = cards.ConvertAll(static card => card.cardAdvLevel),
            kTroopInfo = cards,
        });
    }

    // A player can't leave the search while it counts down, so the refusal has to end it.
    private static bool HasArmy(Turn turn)
    {
        var hasArmy = Armies.Of(turn.World, turn.Player, EBT_Competitor).warriors is [_, ..];
        if (!hasArmy)
        {
            Cancel(turn);
            turn.Event(EGameEvent.GE_PopMessageBox, [], ["Refused_NoArmy"]);
        }

        return hasArmy;
    }

    private static void Cancel(Turn turn)
    {
        if (EntryOf(turn, Cup.Advance(turn)) is { } entry)
        {
            entry.target = 0;
        }

        turn.Event(EGameEvent.GE_Competitor_Cancel);
    }

    // The game asks this repeatedly while the window is open: only the first time counts.
    private static void Fight(Turn turn)
    {
        var entry = EntryOf(turn, Cup.Advance(turn));
        if (entry is { target: not 0 } && turn.World.Players.Find(entry.target) is { } bot && HasArmy(turn))
        {
            entry.target = 0;
            Fights.Begin(turn, Fights.Set(turn, EBT_Competitor,
                Armies.Of(turn.World, turn.Player, EBT_Competitor), Armies.Of(turn.World, bot, EBT_Competitor)));
        }
    }

    private static void Settle(Turn turn, Fight fight)
    {
        // A fight that outlasts the qualifier still counts, one that outlasts the cup doesn't.
        var cycle = Cup.Advance(turn);
        if (EntryOf(turn, cycle) is not { } entry)
        {
            return;
        }

        entry.streak = fight.Won ? entry.streak + 1 : 0;
        entry.wins += fight.Won ? 1 : 0;
        var points = fight.Won ? PointsOf(entry.streak) : PointsOfALoss;
        entry.points += points;
        entry.next = fight.Info.time + Math.Max(ShortestFight, fight.Seconds / FastestView);
        var (own, his) = (fight.Data.attack!, fight.Data.defence!);
        var (winner, loser) = fight.Won ? (own, his) : (his, own);
        cycle.state.lines.Add(new CupState.Line
        {
            id = Math.Max((uint)turn.Now, cycle.state.lines.LastOrDefault()?.id + 1 ?? 0),
            winner = winner.pname ?? "",
            loser = loser.pname ?? "",
            streak = Math.Max(1, entry.streak),
            points = PointsOf(Math.Max(1, entry.streak)),
            type = winner.zhanli < loser.zhanli ? Upset : PlainFight,
        });
        SendPoints(turn, cycle);
    }

    private static void SendRanking(Turn turn)
    {
        var cycle = Cup.Advance(turn);
        var period = Cup.CalendarOf(turn.World).At(turn.Now);
        var ranking = ArenaSeason.List(turn, Cup.Ranking(turn, cycle), IsOpen(turn) ? period.End : 0);
        ranking.kTotalRank = [.. ranking.kTotalRank!.Take(Listed)];

        // The game shows the points of the same cup beside this ranking.
        SendPoints(turn, cycle);
        turn.Send(ProtocolType.SC_COMPETITOR_TOTAL_RANK, ranking);
    }

    // Fights of bots are drawn from the second in which they end, so that everybody reads the same.
    private static void SendLines(Turn turn, GameEvent request)
    {
        var (cycle, known) = (Cup.Advance(turn), (uint)request.Number(0));
        var bots = turn.World.Players.Bots.ToArray();
        var lines = cycle.state.lines.ConvertAll(static line => new CompetitorData
        {
            id = line.id,
            strWinName = line.winner,
            strLoseName = line.loser,
            iStreakWinCount = (uint)line.streak,
            iPoint = (uint)line.points,
            type = line.type,
        });
        var start = Cup.CalendarOf(turn.World).StartOf(cycle.number!.Value);
        var end = Math.Min(turn.Now, start + (16 * 60));
        for (var time = Math.Max(start, end - (SecondsALine * LinesKept)) / SecondsALine * SecondsALine;
            time <= end && bots.Length > 1; time += SecondsALine)
        {
            var chance = new Random(ServerClock.SeedOf(turn.World, "cup line", time));
            var (first, second, streak) = (chance.One(bots), chance.One(bots), 1 + Math.Min(chance.Next(8), chance.Next(8)));
            if (time > start && first != second)
            {
                lines.Add(new CompetitorData
                {
                    id = (uint)time,
                    strWinName = first.Face.playername,
                    strLoseName = second.Face.playername,
                    iStreakWinCount = (uint)streak,
                    iPoint = (uint)PointsOf(streak),
                    type = Power.Of(first) < Power.Of(second) ? Upset : PlainFight,
                });
            }
        }

        turn.Send(ProtocolType.SC_COMPETITOR_TOTAL_INFO, new CompetitorInfo
        {
            kCompetitorInfo = [.. lines.Where(line => line.id > known).DistinctBy(static line => line.id)
                .OrderBy(static line => line.id).TakeLast(LinesKept)],
        });
    }
}
