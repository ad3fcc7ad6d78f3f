using Shared;
using velmorprotocol;
using static Shared.ECompetitorStage;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>
/// The world cup runs once an hour: a qualifier, teams of three, and their finals.
/// Every world has one cup, so that features of its later stages find the teams here.
/// </summary>
internal sealed class Cup() : Mode<CupState>("cup", "wait", "qualifier", "teamswait", "teams", "finalswait", "finals", "show",
    "challenges", "result")
{
    public const int Season = 1;

    private const int Minute = 60;

    // The phases are the stages, counted from 0.
    private const int Opened = (int)ECOMP_STAGE_OPENED - 1;
    private const int TeamsWait = (int)ECOMP_STAGE_WAIT_BUILD_TEAM - 1;
    private const int TeamBuilding = (int)ECOMP_STAGE_BUILD_TEAM - 1;
    private const int FinalsWait = (int)ECOMP_STAGE_WAIT_CUPTEAM - 1;
    private const int Finals = (int)ECOMP_STAGE_CUPTEAM - 1;
    private const int Show = (int)ECOMP_STAGE_SHOW - 1;

    // A round of the finals: bets, which begin the phase of that name, then challenges, then the result.
    private const int Challenges = 7;
    private const int Result = 8;
    private const int StepsBeforeFinals = 4;
    private const int StepsOfARound = 3;

    // The best of a cup are paid by their places; each line is the last place of its letter.
    private static readonly int[] _paidPlaces =
        [1, CupRules.SecondPrizeTo, CupRules.ThirdPrizeTo, CupRules.FourthPrizeTo];

    // What bots earn in a minute. Somebody who fights all the time and wins three of four makes nine.
    private const double PointsByPower = 0.6;
    private const double FewestByPower = 2;
    private const double PointsByLuck = 5.5;

    // Attacks of bots are spread over the time for challenges.
    private const string Attack = "attack";
    private const int FirstAttack = 30;
    private const int SecondsBetweenAttacks = 50;

    public static Cup Instance { get; } = new();

    public static ECompetitorStage StageOf(Period period) =>
        period.Phase >= Challenges ? ECOMP_STAGE_CUPTEAM : (ECompetitorStage)(period.Phase + 1);

    public static ECompetitorStage StageNow(Turn turn) => StageOf(Instance.CalendarOf(turn.World).At(turn.Now));

    /// <summary>The round of the finals and what is done in it. Between two cups the last final is over.</summary>
    public static (int Round, FinalsStage Stage) FinalsNow(Turn turn) => FinalsAt(Instance.CalendarOf(turn.World).At(turn.Now));

    public override Calendar CalendarOf(World world) => new(
    [
        (Opened, 16 * Minute), (TeamsWait, Minute), (TeamBuilding, 4 * Minute), (FinalsWait, Minute),
        .. Enumerable.Range(0, CupRules.Rounds)
            .SelectMany(static _ => new[] { (Finals, CupRules.MinutesOfBets * Minute), (Challenges, 6 * Minute), (Result, Minute) }),
        (Show, 2 * Minute),
    ], ServerClock.HourStart(world));

    public override void SendStage(Turn turn, Period period) =>
        turn.Event(EGameEvent.GE_Competitor_State, 0, Season, (int)StageOf(period), (int)period.End);

    /// <summary>Everybody by his qualifier points, best first. Those of bots follow from their power and the minute.</summary>
    public List<(Player Player, int Points)> Ranking(Turn turn, Cycle<CupState> cycle)
    {
        var start = CalendarOf(turn.World).StartOf(cycle.number!.Value);
        var minutes = 1 + Math.Clamp((turn.Now - start) / Minute, 0, 16);
        return
        [
            .. turn.World.Players.Bots.Select(bot =>
                (Player: bot, Points: PointsOf(turn.World, bot, cycle.number.Value, minutes)))
                .Concat(cycle.state.entries.Where(static own => own.Value.wins > 0)
                    .Select(own => (Player: turn.World.Players.Find(own.Key)!, Points: own.Value.points)))
                .Where(static row => row.Points > 0).OrderByDescending(static row => row.Points)
                .ThenByDescending(static row => Power.Of(row.Player)),
        ];
    }

    // The last finals can be looked at until the next teams are known. A new world is given some, too.
    protected override void Begin(Turn turn, Cycle<CupState> cycle, CupState? last)
    {
        var isShown = turn.World.Clock.Present < CalendarOf(turn.World).Next(FinalsWait, turn.Now);
        cycle.state.finals = last is { finals.teams.Count: > 0 } ? last.finals
            : isShown ? FinalsPlay.Form(turn.World, CupSeats.OfAnyCup(turn),
                ServerClock.SeedOf(turn.World, Name, cycle.number!.Value - 1))
            : new CupFinals();
        if (isShown)
        {
            FinalsPlay.PlayOut(turn, cycle.state.finals);
        }
    }

    protected override void OnPhase(Turn turn, Cycle<CupState> cycle, Period period)
    {
        var (finals, round) = (cycle.state.finals, FinalsAt(period).Round);
        switch (period.Phase)
        {
            case TeamBuilding:
                CupSeats.Deal(turn, cycle.state);
                break;
            case FinalsWait:
                CupSeats.Fill(turn.World, cycle.state);
                cycle.state.finals = FinalsPlay.Form(turn.World, cycle.state.teams, cycle.Chance().Next());
                CupTeams.TellAll(turn, cycle);
                break;
            case Finals when round > 0:
                FinalsPlay.Decide(turn, finals, round - 1, isLastCall: true);
                FinalsPlay.PairUp(turn.World, finals, round);
                break;
            case Challenges:
                for (var step = 0; step < FinalsPlay.Turns; step++)
                {
                    cycle.Later(turn, FirstAttack + (step * SecondsBetweenAttacks), Attack, round, step);
                }

                break;
            case Result:
                FinalsPlay.Decide(turn, finals, round, isLastCall: false);
                break;
            case Show:
                FinalsPlay.Decide(turn, finals, CupRules.Rounds - 1, isLastCall: true);
                break;
        }
    }

    protected override void OnTimer(Turn turn, Cycle<CupState> cycle, Due due)
    {
        if (due.Name == Attack)
        {
            FinalsPlay.Attack(turn, cycle.state.finals, due.Numbers[0], due.Numbers[1]);
            return;
        }

        var free = CupSeats.Free(turn.World, cycle.state);
        if (cycle.state.teams.Find(team => team.id == due.Numbers[0]) is not { } team || team.members.Count >= CupRules.TeamSize)
        {
            return;
        }

        if (free.Exists(static player => player is { IsBot: false, Session: not null }))
        {
            // The place is kept for a player who has no team yet. Bots take what is left when the teams are complete.
            cycle.Later(turn, CupTeams.SecondsToJoin, due.Name, team.id);
        }
        else if (free.Find(static player => player.IsBot) is { } bot)
        {
            // A bot answers the team that a player has founded.
            team.members.Add(bot.Id);
            CupTeams.TellAll(turn, cycle);
        }
    }

    protected override void Finish(Turn turn, Cycle<CupState> cycle)
    {
        var places = Ranking(turn, cycle).ConvertAll(static row => row.Player.Id);
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
        {
            Pay(turn, cycle, player.Id, () =>
            {
                CupBets.PayRest(turn.For(player), cycle.state.finals);
                var step = Array.FindIndex(_paidPlaces, last => places.IndexOf(player.Id) is >= 0 and var place && place < last);
                int[] letters = [.. new[] { step < 0 ? 0 : CupRules.FirstQualifierLetter + step, FinalsPlay.LetterOf(cycle.state.finals, player.Id) }
                    .Where(static letter => letter > 0)];

                // A player who was only dealt into a team keeps the day's full pay for a cup that he really plays.
                var hasPlayed = step >= 0 || cycle.state.entries.GetValueOrDefault(player.Id) is { hasTeam: true }
                    || cycle.state.finals.challenges.Exists(made => made.attacker == player.Id);
                var share = letters.Length == 0 ? 0 : hasPlayed ? TakeShare(turn, player, cycle) : ShareOfLaterCycles;
                foreach (var letter in letters)
                {
                    Mails.Send(turn.For(player), letter,
                        Mails.Attachments(letter).Select(reward => reward with { Count = Math.Max(1, (int)(reward.Count * share)) }));
                }
            });
        }
    }

    // Somebody who may be attacked, or who waits for a team to fill up, is told in time.
    protected override bool IsWatched(World world, Cycle<CupState> cycle) =>
        cycle.players.Any(player => world.Players.Find(player)?.Session is not null);

    private static int PointsOf(World world, Player bot, long cup, long minutes)
    {
        var luck = (ServerClock.SeedOf(world, $"cup {bot.Id}", cup) & int.MaxValue) % 100 / 100.0;
        return (int)(minutes * ((PointsByPower * Math.Log(1 + Power.Of(bot))) - FewestByPower + (PointsByLuck * luck)));
    }

    private static (int Round, FinalsStage Stage) FinalsAt(Period period)
    {
        var step = period.Step - StepsBeforeFinals;
        return StageOf(period) == ECOMP_STAGE_WAIT_CUPTEAM ? (0, FinalsStage.Rest)
            : StageOf(period) == ECOMP_STAGE_CUPTEAM ? (step / StepsOfARound, FinalsStage.Bets + (step % StepsOfARound))
            : (CupRules.Rounds - 1, FinalsStage.Over);
    }
}
