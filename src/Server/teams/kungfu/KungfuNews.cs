using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Who plays the mode today, how far each has come, and what the lobby hears of it.</summary>
internal static class KungfuNews
{
    private const int Victory = (int)EBroadcastType.EB_Kungfu_ShengLi;
    private const int Streak = (int)EBroadcastType.EB_Kungfu_LianSheng;
    private const int Level = (int)EBroadcastType.EB_Kungfu_JinJie;
    private const int FewestWinsToTell = 3;
    private const int BotsADay = 40;

    // A bot plays its day's fights in one go, and begins before evening.
    private const double MeanWins = 2.5;
    private const double LatestStart = 0.75, LengthOfPlay = 0.1;

    // The season's list: the bots have played some days before the world began.
    private const int WinRateDigits = 10000;
    private const int DaysBefore = 7, MostWinsADay = 6;
    private const double LowestRate = 0.3, RateBySkill = 0.45;

    private static readonly TimeSpan _firstNews = TimeSpan.FromSeconds(3);

    public static void Register(Routes routes)
    {
        routes.On<GameEvent>(ProtocolType.CS_KUNGFU_EVENT, KUNGFU_EVENT_TTYPE.EK_CLOSE_UI, static (turn, request) =>
            Watch(turn, request.Number(0) == (int)KUNGFU_UI_TYPE.EK_UI_OPEN), KungfuRuns.Send);
        routes.AtStart(static turn => Kept(turn.World).watchers.Clear());
        routes.AtLeaving(static turn => Watch(turn, false));
        routes.Ranks(ERankType.ERT_KungfuDaily, DailyRows, static turn => turn.Player.Id, ServerClock.Days);
        routes.Ranks(ERankType.ERT_KungfuGlobal, SeasonRows, static turn => turn.Player.Id);
    }

    /// <summary>How many play the mode now.</summary>
    public static int Present(Turn turn) => Watchers(turn.World).Count + BotsOfToday(turn).Count(static bot => bot.Wins > 0);

    public static List<Player> Watchers(World world) => [.. Kept(world).watchers.Select(world.Players.Find).OfType<Player>()];

    /// <summary>Who hears what is said in the lobby. Only those who are there may speak.</summary>
    public static List<Player> HearersOf(Turn turn)
    {
        Refusal.Unless(Kept(turn.World).watchers.Contains(turn.Player.Id), "UI_ChatNotice01");
        return Watchers(turn.World);
    }

    /// <summary>Somebody who has a win to show answers.</summary>
    public static void Overhear(Turn turn) => turn.World.After(TimeSpan.FromSeconds(turn.Random.Next(4, 9)), later =>
    {
        if (Winners(later) is { Length: > 0 } winners)
        {
            Say(later, later.Random.One(winners).Player);
        }
    });

    /// <summary>Tells of a win that is worth it.</summary>
    public static void Tell(Turn turn, KungfuRun run)
    {
        if (run.Wins >= FewestWinsToTell)
        {
            ToWatchers(turn, run.results.Sum() == 0 ? Streak : Victory, turn.Player, run.Wins);
        }

        if (run.Wins == CSVKungfuChest.Instance().m_kItems.Keys.Max())
        {
            News.Tell(turn, EBroadcastType.EB_Kungfu_JinJie, run.Wins);
            var line = Chat.Line(turn, turn.Player, EChatMsgType.CMT_Kungfu_System, $"{run.Wins}");
            (line.iSrcID, line.iParams) = (Level, [run.Wins]);
            ToWatchers(turn, line);
        }
    }

    private static void Watch(Turn turn, bool isOpen)
    {
        var hall = Kept(turn.World);
        if (!isOpen)
        {
            hall.watchers.Remove(turn.Player.Id);
            KungfuRooms.StopSearch(turn);
        }
        else if (hall.watchers.Add(turn.Player.Id) && hall.watchers.Count == 1)
        {
            var number = ++hall.news;
            turn.World.After(_firstNews, later => TellOfABot(later, number));
        }
    }

    // Ends when the last one has left; whoever comes first after that starts it again.
    private static void TellOfABot(Turn turn, int number)
    {
        if (Kept(turn.World) is var hall && (hall.watchers.Count == 0 || hall.news != number))
        {
            return;
        }

        if (Winners(turn) is { Length: > 0 } winners)
        {
            var (bot, wins) = turn.Random.One(winners);
            ToWatchers(turn, Victory, bot, wins);
            Say(turn, bot);
        }

        turn.World.After(TimeSpan.FromSeconds(KungfuRuns.Settings.intBroadcastTime), later => TellOfABot(later, number));
    }

    private static void ToWatchers(Turn turn, int news, Player winner, int wins) => Watchers(turn.World).ForEach(listener =>
        turn.For(listener).Event(EGameEvent.GE_Broadcast, [news, wins, Bots.HomeServer(turn.World, winner)],
            [winner.Face.playername ?? ""]));

    private static void ToWatchers(Turn turn, ChatMsg line) =>
        Watchers(turn.World).ForEach(listener => turn.For(listener).Send(ProtocolType.CHAT_MSG, line));

    private static void Say(Turn turn, Player bot) =>
        ToWatchers(turn, Chat.Line(turn, bot, EChatMsgType.CMT_Kungfu, Gossip.Any(turn, "kungfu")));

    private static (Player Player, int Wins)[] Winners(Turn turn) =>
        [.. BotsOfToday(turn).Where(static bot => bot.Wins >= FewestWinsToTell)];

    /// <summary>Bots who play today, with their wins until now. They follow from the day alone.</summary>
    private static List<(Player Player, int Wins)> BotsOfToday(Turn turn)
    {
        var day = ServerClock.Days(turn.World).At(turn.Now);
        var chance = new Random(ServerClock.SeedOf(turn.World, "kungfu", day.Cycle));
        var (passed, most) = ((double)(turn.Now - day.Start) / ServerClock.SecondsADay, KungfuRuns.Settings.iMaxWin + 1);
        var bots = turn.World.Players.Bots.ToArray();
        chance.Shuffle(bots);
        return
        [
            .. from bot in bots.Take(BotsADay)
               let start = chance.NextDouble() * LatestStart
               let wins = Math.Min(most, (int)(-MeanWins * Math.Log(1 - chance.NextDouble())))
               select (Player: bot, Wins: (int)(wins * Math.Clamp((passed - start) / LengthOfPlay, 0, 1))),
        ];
    }

    private static IEnumerable<SCTopItem> DailyRows(Turn turn)
    {
        var players = turn.World.Players.All.Where(static player => !player.IsBot && player.Look<KungfuRun>().totalWins > 0)
            .Select(player => (Player: player, Wins: Daily.Part<KungfuDay>(turn.For(player)).best));
        return Rows(turn, players.Concat(BotsOfToday(turn)).Where(static entry => entry.Wins > 0)
            .Select(static entry => (entry.Player, entry.Wins, (int?)null)));
    }

    private static IEnumerable<SCTopItem> SeasonRows(Turn turn)
    {
        var players = from player in turn.World.Players.All
                      let run = player.Look<KungfuRun>()
                      where run.totalWins > 0
                      select (player, run.totalWins, (int?)(WinRateDigits * run.totalWins / (run.totalWins + run.totalLosses)));
        var (chance, days) = (new Random(ServerClock.SeedOf(turn.World, "kungfu", 0)), DaysBefore + ServerClock.Day(turn.World));
        var bots = turn.World.Players.Bots.Take(BotsADay)
            .Select(bot => (Skill: chance.NextDouble(), Bot: bot))
            .Select(entry => (entry.Bot, 1 + (int)(days * MostWinsADay * entry.Skill),
                (int?)(WinRateDigits * (LowestRate + (entry.Skill * RateBySkill)))));
        return Rows(turn, players.Concat(bots));
    }

    private static IEnumerable<SCTopItem> Rows(Turn turn, IEnumerable<(Player Player, int Wins, int? Rate)> entries) =>
        entries.OrderByDescending(static entry => entry.Wins).ThenByDescending(static entry => entry.Rate).Select(entry =>
        {
            // Where there is a rate, the game reads it as the score, and the wins beside it.
            var row = Ranking.Row(turn, entry.Player, entry.Rate ?? entry.Wins);
            (row.param1, row.serverID) = (entry.Wins, Bots.HomeServer(turn.World, entry.Player));
            return row;
        });

    private static KungfuHall Kept(World world) => world.Documents.Get("kungfu").Part<KungfuHall>();
}
