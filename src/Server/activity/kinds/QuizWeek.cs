using Shared;

namespace Server;

/// <summary>The right answers of a week, from Monday to Sunday.</summary>
internal sealed class QuizWeek() : Mode<QuizScores>("quiz", "week")
{
    // A third of the bots take part. In a week they know from a few answers to nearly all.
    private const int OneOf = 3;
    private const int LeastAWeek = 4;
    private const int MostAWeek = 60;

    // The bots answer up to twice as many as they know.
    private const int FewestRight = 7;

    public override Calendar CalendarOf(World world) => ServerClock.Weeks(world);

    public void Count(Turn turn, bool isRight)
    {
        var (state, id) = (Act(turn).state, turn.Player.Id);
        state.answered[id] = AnsweredBy(state, id) + 1;
        state.right[id] = state.right.GetValueOrDefault(id) + (isRight ? 1 : 0);
    }

    /// <summary>Best first; of equal ones the elder player.</summary>
    public List<(Player Player, int Score, int Answered)> Standings(Turn turn) => Standings(turn, Advance(turn));

    protected override void Finish(Turn turn, Cycle<QuizScores> cycle)
    {
        var (standings, letters) =
            (Standings(turn, cycle), CSVTopList.Instance().GetItem(QuizRules.FirstRanking)?.nRewardType ?? 0);
        foreach (var (place, (player, _, _)) in standings.Index().Where(row => cycle.players.Contains(row.Item.Player.Id)))
        {
            Pay(turn, cycle, player.Id, () => RankLetters.Send(turn.For(player), letters, place + 1));
        }
    }

    // A week that began before they were counted has only the right ones.
    private static int AnsweredBy(QuizScores scores, int player) =>
        Math.Max(scores.answered.GetValueOrDefault(player), scores.right.GetValueOrDefault(player));

    private List<(Player Player, int Score, int Answered)> Standings(Turn turn, Cycle<QuizScores> cycle)
    {
        var calendar = CalendarOf(turn.World);
        var gone = Math.Clamp((turn.Now + 1 - calendar.StartOf(cycle.number!.Value)) / (double)calendar.Length, 0, 1);
        var bots = turn.World.Players.Bots.Where(static bot => bot.Id % OneOf == 0)
            .Select(bot => (bot, (int)(gone * new Random(bot.Id ^ (int)cycle.number.Value).Next(LeastAWeek, MostAWeek))))
            .Select(static row => (row.bot, row.Item2, row.Item2 + (row.Item2 * (row.bot.Id % FewestRight) / FewestRight)));
        var people = cycle.state.right.Select(score =>
            (turn.World.Players.Find(score.Key)!, score.Value, AnsweredBy(cycle.state, score.Key)));
        return [.. people.Concat(bots).Where(static row => row.Item2 > 0).OrderByDescending(static row => row.Item2)
            .ThenBy(static row => row.Item1.Id)];
    }
}

internal sealed class QuizScores
{
    /// <summary>By player.</summary>
    public Dictionary<int, int> right = [];

    /// <summary>By player, the wrong answers too.</summary>
    public Dictionary<int, int> answered = [];
}
