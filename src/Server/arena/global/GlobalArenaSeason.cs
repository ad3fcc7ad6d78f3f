using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>
/// The grand arena's hour: seats, three stages in the divisions, and two of play-offs. In each stage bets are taken first;
/// then a round is fought every minute, until a side has won two.
/// </summary>
internal sealed class GlobalArenaSeason()
    : Mode<GlobalArenaState>("global", "seats", "stage1", "stage2", "stage3", "stage4", "stage5")
{
    public const int Seats = 0;

    private const int DivisionStages = 3;
    private const int Stages = 5;
    private const int Rounds = GlobalTroops.Count;

    // A player who hasn't looked for this long isn't watching, or leaves his seat to others.
    private const int SecondsWatched = 60;

    private static readonly velmorSerializer _serializer = new();

    public static GlobalArenaSeason Instance { get; } = new();

    public static CSVGlobalArenaConf.Item Settings => CSVGlobalArenaConf.Instance().GetItem(0)!;

    public override Calendar CalendarOf(World world) => new(
    [
        (Seats, Settings.nOrganizationPeriod),
        .. Enumerable.Range(1, Stages)
            .Select(static phase => (phase, Settings.nWaitingPeriod + (Rounds * Settings.nBattlePeriod))),
    ], ServerClock.HourStart(world));

    public Period Now(Turn turn) => CalendarOf(turn.World).At(turn.Now);

    /// <summary>The phase in which a stage of a division is played.</summary>
    public static int PhaseOf(int division, int stage) => 1 + stage + (division < Settings.nDivisionCount ? 0 : DivisionStages);

    /// <summary>The stage that a division plays now; none while it rests.</summary>
    public int? Stage(Turn turn, int division)
    {
        var (phase, first) = (Now(turn).Phase, PhaseOf(division, 0));
        return phase >= first && (division >= Settings.nDivisionCount || phase <= DivisionStages) ? phase - first : null;
    }

    public bool AreBetsOpen(Turn turn) =>
        Now(turn) is { Phase: not Seats } period && turn.Now < period.Start + Settings.nWaitingPeriod;

    public static IEnumerable<Player> Watchers(World world) =>
        world.Players.Online.Where(player => Math.Abs(world.Now - player.Look<GlobalStanding>().seen) < SecondsWatched);

    protected override bool IsWatched(World world, Cycle<GlobalArenaState> cycle) => Watchers(world).Any();

    protected override void Begin(Turn turn, Cycle<GlobalArenaState> cycle, GlobalArenaState? last) =>
        GlobalArena.TellWatchers(turn, cycle);

    protected override void OnPhase(Turn turn, Cycle<GlobalArenaState> cycle, Period period)
    {
        if (period.Phase == Seats)
        {
            return;
        }

        if (period.Phase == 1)
        {
            TakeSeats(turn, cycle);
        }

        var divisions = cycle.state.divisions;
        if (period.Phase == DivisionStages + 1 && divisions.Count > 0)
        {
            divisions.Add(PlayOff(divisions));
        }

        foreach (var (place, division) in divisions.Index())
        {
            if (Stage(turn, place) is { } stage)
            {
                Pair(division, stage);
            }
        }

        for (var round = 0; round < Rounds; round++)
        {
            cycle.Later(turn, Settings.nWaitingPeriod + (round * Settings.nBattlePeriod), "round");
        }

        GlobalArena.TellWatchers(turn, cycle);
    }

    protected override void OnTimer(Turn turn, Cycle<GlobalArenaState> cycle, Due due)
    {
        foreach (var (place, division) in cycle.state.divisions.Index())
        {
            if (Stage(turn, place) is { } stage)
            {
                division.StageAt(stage).Where(static match => match.Winner() is null).ToList()
                    .ForEach(match => Fight(turn, cycle, division, match));
            }
        }

        if (Now(turn).Phase == Stages && cycle.state.divisions is [.., { matches: [.., var final] } playOffs]
            && final.Winner() is { } winner)
        {
            // The third is the better of those who met the finalists.
            var others = playOffs.players.Except(final.sides.Select(side => playOffs.players[side]));
            GlobalHonours.Crown(turn, [playOffs.players[final.sides[winner]], playOffs.players[final.sides[1 - winner]],
                others.MaxBy(id => turn.World.Players.Find(id) is { } player ? Power.Of(player) : 0)]);
        }

        GlobalArena.TellWatchers(turn, cycle);
    }

    protected override void Finish(Turn turn, Cycle<GlobalArenaState> cycle)
    {
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
        {
            Pay(turn, cycle, player.Id, () =>
            {
                var own = turn.For(player);
                GlobalArenaBets.PayRest(own, cycle);
                if (LastMatch(cycle.state, player) is not var (phase, hasWon))
                {
                    return;
                }

                var place = hasWon ? 0 : Stages + 1 - phase;
                var letter = phase > DivisionStages ? Settings.nPlayoffRewardMail[place] : Settings.nPlayonRewardMail[phase - 1];
                var share = TakeShare(turn, player, cycle);
                Mails.Send(own, letter,
                    Mails.Attachments(letter).Select(reward => reward with { Count = Math.Max(1, (int)(reward.Count * share)) }));
                player.Part<GlobalStanding>().frame = Settings.nFrameReward[place];
                GlobalArena.SendFrame(own);
            });
        }
    }

    private static (int Phase, bool HasWon)? LastMatch(GlobalArenaState state, Player player) =>
        (from division in state.divisions.Index().Reverse()
         let place = division.Item.players.IndexOf(player.Id)
         from match in division.Item.matches.AsEnumerable().Reverse()
         where match.sides.Contains(place) && match.Winner() is not null
         select ((int, bool)?)(PhaseOf(division.Index, match.stage), match.sides[match.Winner()!.Value] == place))
            .FirstOrDefault();

    // Humans come first, and bots of about their power fill the rest. Strong and weak are dealt evenly.
    private static void TakeSeats(Turn turn, Cycle<GlobalArenaState> cycle)
    {
        var (world, seats) = (turn.World, Settings.nDivisionCount * Settings.nDivisionPlayerCount);
        var humans = world.Players.All.Where(player => !player.IsBot
            && turn.Now - player.Look<GlobalStanding>().seen < ServerClock.SecondsADay && GlobalTroops.AreReady(player))
            .OrderByDescending(Power.Of).Take(seats).ToList();
        var bots = Bots.Near(world, humans.Count > 0 ? Power.Of(humans[0]) : int.MaxValue, seats - humans.Count);
        var players = humans.Concat(bots).OrderByDescending(Power.Of).ToList();
        if (players.Count < seats)
        {
            return;
        }

        var chance = cycle.Chance();
        for (var division = 0; division < Settings.nDivisionCount; division++)
        {
            int[] dealt = [.. players.Where((_, place) => place % Settings.nDivisionCount == division)
                .Select(static player => player.Id)];
            chance.Shuffle(dealt);
            cycle.state.divisions.Add(new GlobalArenaState.Division { players = [.. dealt] });
        }
    }

    // Both finalists of each division, each against one of another division first.
    private static GlobalArenaState.Division PlayOff(List<GlobalArenaState.Division> divisions)
    {
        List<int> finalists =
        [
            .. from division in divisions
               from match in division.StageAt(DivisionStages - 1)
               let winner = match.Winner() ?? 0
               from side in new[] { winner, 1 - winner }
               select division.players[match.sides[side]],
        ];
        return new GlobalArenaState.Division
        {
            players = [.. Settings.nPlayeOffSeats.Take(finalists.Count).Select(seat => finalists[seat])],
        };
    }

    private static void Pair(GlobalArenaState.Division division, int stage)
    {
        var entrants = stage == 0 ? Enumerable.Range(0, division.players.Count)
            : division.StageAt(stage - 1).Select(static match => match.sides[match.Winner() ?? 0]);
        division.matches.AddRange(entrants.Chunk(2)
            .Select(pair => new GlobalArenaState.Match { stage = stage, sides = [.. pair] }));
    }

    private static void Fight(
        Turn turn, Cycle<GlobalArenaState> cycle, GlobalArenaState.Division division, GlobalArenaState.Match match)
    {
        var round = match.rounds.Count;
        var (home, away) = (match.homeOrder[round], match.awayOrder[round]);
        var fight = Fights.Run(turn,
            Fights.Set(turn, GlobalTroops.TypeOf(round + 1), Army(0, home), Army(1, away), cycle.Chance().Next()));
        match.rounds.Add(new MatchResultInfo
        {
            nWinnerSide = fight.Won ? 0 : 1,
            nWinnerTroopIdx = fight.Won ? home : away,
            nLoserTroopIdx = fight.Won ? away : home,
            strBattleId = fight.Info.bid,
        });

        BattleTroop Army(int side, int index) =>
            GlobalTroops.Army(turn.World, turn.World.Players.Find(division.players[match.sides[side]])!, index);
    }

    public static byte[] Bytes(object record) => _serializer.Serialize(record).ToArray();
}
