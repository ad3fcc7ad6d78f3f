using Shared;
using velmorprotocol;

namespace Server;

/// <summary>Who has plundered and who has spent the most since Monday. When the week ends, the places are paid.</summary>
internal sealed class WeeklyRankings() : Mode<WeeklyRankings.Week>("rankings", "week")
{
    // What a bot does in a whole week.
    private const int MostRaids = 20;
    private const int SoulsOfARaid = 150, PowerPerSoul = 60, PowerPerDiamond = 10;

    private static readonly WeeklyRankings _mode = new();
    private static readonly ERankType[] _kinds = [ERankType.ERT_Plunder, ERankType.ERT_Consume];

    public static void Register(Routes routes)
    {
        routes.Runs(_mode);
        Array.ForEach(_kinds,
            kind => routes.Ranks(kind, turn => _mode.Rows(turn, _mode.Advance(turn), kind), static turn => turn.Player.Id,
                _mode.CalendarOf));
        routes.OnDeed((turn, deed) =>
        {
            if (deed is { Kind: DeedKind.Paid, What: (int)ERewardType.RT_Money } && turn.HasPlayer && !turn.Player.IsBot)
            {
                Sum(_mode.Act(turn).state.spent, turn.Player, deed.Count);
            }
        });
    }

    /// <summary>Counts a raid that was won.</summary>
    public static void Raided(Turn turn, int souls)
    {
        var week = _mode.Act(turn).state;
        Sum(week.souls, turn.Player, souls);
        Sum(week.raids, turn.Player, 1);
    }

    public override Calendar CalendarOf(World world) => ServerClock.Weeks(world);

    protected override void Finish(Turn turn, Cycle<Week> cycle)
    {
        foreach (var kind in _kinds)
        {
            var group = CSVTopList.Instance().GetItem((int)kind)?.nRewardType ?? 0;
            foreach (var (index, row) in Rows(turn, cycle, kind).Index())
            {
                if (turn.World.Players.Find(row.playerID) is { IsBot: false } player
                    && CSVTopListAward.Instance().Of(group, index + 1) is { } award)
                {
                    Pay(turn, cycle, player.Id, () => RankLetters.Send(turn.For(player), kind, award.nMailAward));
                }
            }
        }
    }

    private static void Sum(Dictionary<int, long> sums, Player player, long count) =>
        sums[player.Id] = sums.GetValueOrDefault(player.Id) + count;

    private List<SCTopItem> Rows(Turn turn, Cycle<Week> cycle, ERankType kind)
    {
        var calendar = CalendarOf(turn.World);
        var (start, end) = (calendar.StartOf(cycle.number!.Value), calendar.StartOf(cycle.number.Value + 1));
        var gone = Math.Clamp((turn.Now - start) / (double)(end - start), 0, 1);
        var seed = ServerClock.SeedOf(turn.World, Name, cycle.number.Value);
        return [.. turn.World.Players.All.Where(Reserved.Competes).Select(Row)
            .Where(static row => row.score > 0).OrderByDescending(static row => row.score)];

        SCTopItem Row(Player player)
        {
            var row = Ranking.Row(turn, player, 0);
            if (!player.IsBot)
            {
                (row.score, row.param1) = kind == ERankType.ERT_Plunder
                    ? (cycle.state.souls.GetValueOrDefault(player.Id), (int)cycle.state.raids.GetValueOrDefault(player.Id))
                    : (cycle.state.spent.GetValueOrDefault(player.Id), 0);
                return row;
            }

            var zeal = gone * new Random(seed ^ player.Id).NextDouble();
            row.param1 = kind == ERankType.ERT_Plunder ? (int)(MostRaids * zeal) : 0;
            row.score = kind == ERankType.ERT_Plunder
                ? row.param1 * (SoulsOfARaid + (Power.Of(player) / PowerPerSoul))
                : (long)(Power.Of(player) / PowerPerDiamond * zeal);
            return row;
        }
    }

    /// <summary>By player.</summary>
    internal sealed class Week
    {
        public Dictionary<int, long> souls = [];
        public Dictionary<int, long> raids = [];
        public Dictionary<int, long> spent = [];
    }
}
