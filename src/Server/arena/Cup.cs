using Shared;
using velmorprotocol;
using Calendar = Shared.Calendar;

namespace Server;

/// <summary>
/// The world cup runs once an hour: a qualifier, teams of three, and their finals. Its stages are numbered as the game has
/// them, from 1 on. Every world has one cup, so that features of its later stages find the teams here.
/// </summary>
internal sealed class Cup() : Mode<CupState>("cup", "wait", "qualifier", "teamswait", "teams", "finalswait", "finals", "show")
{
    public const int Opened = 2;
    public const int TeamsWait = 3;
    public const int TeamBuilding = 4;
    public const int FinalsWait = 5;
    public const int Finals = 6;
    public const int Show = 7;
    public const int Season = 1;

    /// <summary>So many teams reach the finals, each with so many members.</summary>
    public const int Teams = 16;
    public const int TeamSize = 3;

    private const int Minute = 60;

    // The best of a cup are paid by their places; each line is the last place of its letter.
    private const int FirstLetter = 141;
    private static readonly int[] _paidPlaces = [1, 3, 10, 50];

    public static Cup Instance { get; } = new();

    public static int StageOf(Period period) => period.Phase + 1;

    public static int StageNow(Turn turn) => StageOf(Instance.CalendarOf(turn.World).At(turn.Now));

    public override Calendar CalendarOf(World world) => new(
    [
        (Opened - 1, 16 * Minute), (TeamsWait - 1, Minute), (TeamBuilding - 1, 4 * Minute), (FinalsWait - 1, Minute), (Finals - 1, 36 * Minute), (Show - 1, 2 * Minute),
    ]);

    public override void SendStage(Turn turn, Period period) => turn.Event(EGameEvent.GE_Competitor_State, 0, Season, StageOf(period));

    /// <summary>Everybody by his qualifier points, best first. Those of bots follow from their power and the minute.</summary>
    public List<(Player Player, int Points)> Ranking(Turn turn, Cycle<CupState> cycle)
    {
        var start = CalendarOf(turn.World).StartOf(cycle.number!.Value);
        var minutes = 1 + Math.Clamp((turn.Now - start) / Minute, 0, 16);
        return
        [
            .. turn.World.Players.Bots.Select(bot => (Player: bot, Points: PointsOf(turn.World, bot, cycle.number.Value, minutes)))
                .Concat(cycle.state.entries.Where(static own => own.Value.wins > 0)
                    .Select(own => (Player: turn.World.Players.Find(own.Key)!, Points: own.Value.points)))
                .Where(static row => row.Points > 0).OrderByDescending(static row => row.Points).ThenByDescending(static row => Power.Of(row.Player)),
        ];
    }

    /// <summary>The players who may join a team: who has won, and the best bots.</summary>
    public List<Player> Qualified(Turn turn, Cycle<CupState> cycle)
    {
        var ranking = Ranking(turn, cycle).ConvertAll(static row => row.Player);
        return [.. ranking.Where(static player => !player.IsBot), .. ranking.Where(static player => player.IsBot).Take(Teams * TeamSize)];
    }

    protected override void OnPhase(Turn turn, Cycle<CupState> cycle, Period period)
    {
        if (StageOf(period) == TeamBuilding)
        {
            FormTeams(turn, cycle);
        }
        else if (StageOf(period) == FinalsWait)
        {
            FillTeams(turn, cycle);
        }
    }

    // A bot answers the team that a player has founded.
    protected override void OnTimer(Turn turn, Cycle<CupState> cycle, Due due)
    {
        if (cycle.state.teams.Find(team => team.id == due.Numbers[0]) is { } team && team.members.Count < TeamSize && Free(turn, cycle).Find(static player => player.IsBot) is { } bot)
        {
            team.members.Add(bot.Id);
            CupTeams.TellMembers(turn, cycle, team);
        }
    }

    protected override void Finish(Turn turn, Cycle<CupState> cycle)
    {
        var places = Ranking(turn, cycle).ConvertAll(static row => row.Player.Id);
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>())
        {
            var step = Array.FindIndex(_paidPlaces, last => places.IndexOf(player.Id) is >= 0 and var place && place < last);
            if (step >= 0)
            {
                var share = TakeShare(turn, player, cycle);
                Mails.Send(turn.For(player), FirstLetter + step,
                    Mails.Attachments(FirstLetter + step).Select(reward => reward with { Count = Math.Max(1, (int)(reward.Count * share)) }));
            }
        }
    }

    /// <summary>Those who qualified and are in no team.</summary>
    public List<Player> Free(Turn turn, Cycle<CupState> cycle)
    {
        var taken = cycle.state.teams.SelectMany(static team => team.members).ToHashSet();
        return Qualified(turn, cycle).FindAll(player => !taken.Contains(player.Id));
    }

    private static int PointsOf(World world, Player bot, long cup, long minutes)
    {
        var luck = (ServerClock.SeedOf(world, $"cup {bot.Id}", cup) & int.MaxValue) % 100;
        return (int)(minutes * (Math.Log(1 + Power.Of(bot)) + (luck / 20.0)));
    }

    // All but the last are full, and one of them keeps a seat for a player.
    private static void FormTeams(Turn turn, Cycle<CupState> cycle)
    {
        var bots = new Queue<Player>(Instance.Free(turn, cycle).Where(static player => player.IsBot));
        var names = turn.World.Texts.All("cupteam");
        for (var number = 1; number < Teams && bots.Count > 0; number++)
        {
            var team = new CupState.Team { id = number, name = names[(number - 1) % names.Length] };
            for (var seat = 0; seat < (number == Teams - 1 ? TeamSize - 1 : TeamSize) && bots.Count > 0; seat++)
            {
                team.members.Add(bots.Dequeue().Id);
            }

            cycle.state.teams.Add(team);
        }
    }

    // Whoever has no team yet is given a seat; the last team is formed from those who are left.
    private static void FillTeams(Turn turn, Cycle<CupState> cycle)
    {
        var teams = cycle.state.teams;
        if (teams.Count is > 0 and < Teams)
        {
            teams.Add(new CupState.Team { id = teams.Max(static team => team.id) + 1, name = turn.World.Texts.All("cupteam")[^1] });
        }

        foreach (var player in Instance.Free(turn, cycle))
        {
            teams.Find(static team => team.members.Count < TeamSize)?.members.Add(player.Id);
        }
    }
}
