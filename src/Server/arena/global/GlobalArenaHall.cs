using Shared;
using velmorprotocol;
using static Shared.EGlobalArenaOp;

namespace Server;

/// <summary>
/// Who stands around a match of the grand arena: its supporters and those who talk about it.
/// Bots need no state for that.
/// </summary>
internal static class GlobalArenaHall
{
    private const int DivisionsApart = 100;
    private const int LongestText = 60;
    private const int Named = 3;

    // The bots' numbers when betting ends.
    private const int BetsOfBots = 160;
    private const int CheersOfBots = 420;
    private const int WatchersOfBots = 9;

    private static GlobalArenaSeason Season => GlobalArenaSeason.Instance;

    public static void Register(Routes routes)
    {
        GlobalArena.On(routes, EGA_MATCH_DETAIL, static (turn, request) =>
            SendDetail(turn, Season.Advance(turn), new MatchPlace(request.Number(0), request.Number(2), request.Number(1))));
        GlobalArena.On(routes, EGA_REGISTER_CHAT, Enter);
        GlobalArena.On(routes, EGA_UNREGISTER_CHAT, static (turn, _) => turn.Player.Part<GlobalStanding>().hall = 0);
    }

    /// <summary>
    /// What everybody has put on either side so far. The bots' share grows while bets are taken, and favours the stronger side.
    /// </summary>
    public static int[] Crowd(Turn turn, Cycle<GlobalArenaState> cycle, MatchPlace at, bool areCheers)
    {
        var (division, match) = (cycle.state.DivisionAt(at.Division), cycle.state.Find(at));
        var powers = match.sides.ConvertAll(side =>
            Math.Pow(turn.World.Players.Find(division.players[side]) is { } player ? Power.Of(player) : 1, 2));
        var taste = new Random(ServerClock.SeedOf(turn.World, $"crowd {at} {areCheers}", cycle.number!.Value));
        var home = Math.Clamp((powers[0] / powers.Sum()) + (0.3 * (taste.NextDouble() - 0.5)), 0.08, 0.92);
        var all = (areCheers ? CheersOfBots : BetsOfBots) * (0.6 + (0.4 * taste.NextDouble())) * Gathered(turn, at);
        var own = cycle.state.stakes.FindAll(stake => stake.isCheer == areCheers && stake.At() == at);
        return [(int)(all * home) + Own(0), (int)(all * (1 - home)) + Own(1)];

        int Own(int side) => own.Where(stake => stake.side == side).Sum(static stake => stake.amount);
    }

    public static void SendDetail(Turn turn, Cycle<GlobalArenaState> cycle, MatchPlace at)
    {
        cycle.state.Find(at);
        var (cheers, bots) = (Crowd(turn, cycle, at, areCheers: true), BotsAt(turn, cycle, at));
        turn.Send(ProtocolType.SC_GA_MATCH_DETAIL, new GlobalArenaMatchDetail
        {
            nDivisionIdx = at.Division,
            nMatchStage = at.Stage,
            nMatchIdx = at.Match,
            nBetCount = [.. Crowd(turn, cycle, at, areCheers: false)],
            nCheerCount = [.. cheers],
            kHomeSupporters = Supporters(0),
            kAwaySupporters = Supporters(1),
            kWachters =
            [
                .. InHall(turn.World, HallOf(at)).Concat(bots.Skip(2 * Named).Take((int)(WatchersOfBots * Gathered(turn, at))))
                    .Select(player => GlobalArena.Describe(turn.World, player)),
            ],
        });

        // The loudest first; a few bots share what is left of the cheers.
        List<GlobalArenaPlayerSupporter> Supporters(int side)
        {
            var humans = cycle.state.stakes.Where(stake => stake.isCheer && stake.At() == at && stake.side == side)
                .Select(stake => (turn.World.Players.Find(stake.player)!, stake.amount));
            return
            [
                .. humans.Concat(bots.Skip(side * Named).Take(Named)
                    .Select((bot, place) => (bot, amount: cheers[side] / (8 + (4 * place)))))
                    .Where(static fan => fan.amount > 0).OrderByDescending(static fan => fan.amount).Take(Named)
                    .Select(fan => new GlobalArenaPlayerSupporter
                    {
                        kPlayer = GlobalArena.Describe(turn.World, fan.Item1),
                        nCheerAmount = fan.amount,
                    }),
            ];
        }
    }

    /// <summary>A line to all who watch the match that the speaker watches.</summary>
    public static void Say(Turn turn, string text)
    {
        Refusal.Unless(text.Trim().Length > 0, "Chat_EmptyInput");
        Refusal.Unless(text.Trim().Length <= LongestText, Refusal.Malformed);
        Refusal.Unless(turn.Player.Look<GlobalStanding>().hall != 0, "GlobalArena_NoMatch");
        SayAs(turn, turn.Player, turn.Player.Look<GlobalStanding>().hall, text);
    }

    // How much of the crowd is there, from nobody to all.
    private static double Gathered(Turn turn, MatchPlace at) => Season.Stage(turn, at.Division) == at.Stage
        ? Math.Clamp((turn.Now - Season.Now(turn).Start + 30.0) / GlobalArenaSeason.Settings.nWaitingPeriod, 0, 1)
        : 1;

    private static Player[] BotsAt(Turn turn, Cycle<GlobalArenaState> cycle, MatchPlace at)
    {
        Player[] bots = [.. turn.World.Players.Bots.Where(bot => !cycle.state.DivisionAt(at.Division).players.Contains(bot.Id))];
        new Random(ServerClock.SeedOf(turn.World, $"hall {at}", cycle.number!.Value)).Shuffle(bots);
        return bots;
    }

    private static int HallOf(MatchPlace at) => 1 + (at.Division * DivisionsApart) + at.Match;

    private static IEnumerable<Player> InHall(World world, int hall) =>
        world.Players.Online.Where(player => player.Look<GlobalStanding>().hall == hall);

    // The others hear of it. Soon a bot comes too, and has an opinion.
    private static void Enter(Turn turn, GameEvent request)
    {
        var cycle = Season.Advance(turn);
        var (division, place) = (cycle.state.DivisionAt(request.Number(0)), request.Number(1));

        // The newest stage that has this match: earlier stages had more matches, which can still be looked at.
        var at = new MatchPlace(request.Number(0),
            division.matches.FindLast(match => division.StageAt(match.stage).Count > place)?.stage ?? 0, place);
        cycle.state.Find(at);
        var (player, hall) = (turn.Player, HallOf(at));
        player.Part<GlobalStanding>().hall = hall;
        foreach (var other in InHall(turn.World, hall).Where(other => other != player))
        {
            Announce(turn.For(other), player);
        }

        if (BotsAt(turn, cycle, at) is [.., var bot])
        {
            turn.World.After(TimeSpan.FromSeconds(turn.Random.Next(4, 8)),
                later => WhileHeIsHere(later, own => Announce(own, bot)));
            turn.World.After(TimeSpan.FromSeconds(turn.Random.Next(10, 16)),
                later => WhileHeIsHere(later, own => SayAs(own, bot, hall, Gossip.Any(own, "spectator"))));
        }

        void WhileHeIsHere(Turn later, Action<Turn> run)
        {
            if (player.Session is not null && player.Look<GlobalStanding>().hall == hall)
            {
                run(later.For(player));
            }
        }
    }

    private static void Announce(Turn turn, Player watcher) =>
        GlobalArena.Send(turn, EGA_NEW_WATCHER, [], GlobalArenaSeason.Bytes(GlobalArena.Describe(turn.World, watcher)));

    private static void SayAs(Turn turn, Player speaker, int hall, string text)
    {
        var line = Chat.Line(turn, speaker, EChatMsgType.CMT_SingleArena, text);

        // The game reads the text of these lines from another field than that of all others.
        (line.strContent, line.strParams, line.iParams) =
            (null, [text], [(hall - 1) / DivisionsApart, (hall - 1) % DivisionsApart]);
        foreach (var hearer in InHall(turn.World, hall))
        {
            turn.For(hearer).Send(ProtocolType.CHAT_MSG, line);
        }
    }
}
