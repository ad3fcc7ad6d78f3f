using Shared;

namespace Server;

/// <summary>Who takes part in a cup's teams, and how the bots among them are dealt.</summary>
internal static class CupSeats
{
    // The last of the dealt teams keeps seats for friends who want to play together.
    private const int SeatsKept = 2;

    public static void Register(Routes routes) =>
        routes.ForDemo(DemoStep.Company, static turn => turn.Player.Part<CupInvitation>().isStanding = true);

    /// <summary>
    /// Those who have won a fight of the qualifier and bots who are a match for them,
    /// as far as they are in no team.
    /// </summary>
    public static List<Player> Free(World world, CupState state) =>
    [
        .. state.entries.Where(static own => own.Value.wins > 0).OrderByDescending(static own => own.Value.points)
            .Select(static own => own.Key).Concat(state.entrants).Except(state.teams.SelectMany(static team => team.members))
            .Select(world.Players.Find).OfType<Player>(),
    ];

    /// <summary>
    /// Forms teams of bots, all about as strong, around the strongest player who has qualified or is at least here.
    /// </summary>
    public static void Deal(Turn turn, CupState state)
    {
        var world = turn.World;
        foreach (var guest in world.Players.Online.Where(static player => player.Look<CupInvitation>().isStanding))
        {
            state.entries.TryAdd(guest.Id, new CupState.Entry { points = Qualifier.PointsOfAWin });
            state.entries[guest.Id].wins = Math.Max(1, state.entries[guest.Id].wins);
        }

        var humans = Free(world, state);
        var power = (humans.Count > 0 ? humans : world.Players.Online).Select(Power.Of).DefaultIfEmpty(int.MaxValue).Max();
        var bots = Bots.Near(world, power, CupRules.Teams * CupRules.TeamSize).OrderByDescending(Power.Of).ToList();
        state.entrants = bots.ConvertAll(static bot => bot.Id);
        var (names, count) =
            (world.Texts.All("cupteam"), Math.Min(CupRules.Teams, (bots.Count + CupRules.TeamSize - 1) / CupRules.TeamSize));

        // One team less than there may be: whoever would be in it joins others, or forms the last.
        for (var team = 0; team < Math.Min(count, CupRules.Teams - 1); team++)
        {
            // Down the row, back, and down again.
            int[] dealt = [team, (2 * count) - 1 - team, (2 * count) + team];
            state.teams.Add(new CupState.Team
            {
                id = team + 1,
                name = names[team % names.Length],
                members =
                [
                    .. dealt.Take(team == CupRules.Teams - 2 ? CupRules.TeamSize - SeatsKept : CupRules.TeamSize)
                        .Where(place => place < bots.Count).Select(place => bots[place].Id),
                ],
            });
        }
    }

    /// <summary>Gives everybody who has no team yet a seat, players first, in new teams where the others are full.</summary>
    public static void Fill(World world, CupState state)
    {
        var names = world.Texts.All("cupteam");
        foreach (var player in Free(world, state))
        {
            var team = state.teams.Find(static team => team.members.Count < CupRules.TeamSize);
            if (team is null && state.teams.Count < CupRules.Teams)
            {
                var id = state.teams.Select(static team => team.id).DefaultIfEmpty().Max() + 1;
                var name = names.Except(state.teams.Select(static team => team.name)).LastOrDefault(names[^1]);
                state.teams.Add(team = new CupState.Team { id = id, name = name });
            }

            if (team is not null)
            {
                team.members.Add(player.Id);
            }
            else if (!player.IsBot && state.teams.Find(HasBot) is { } generous)
            {
                // All seats are taken: a bot gives up his.
                generous.members[generous.members.FindLastIndex(IsBot)] = player.Id;
            }
        }

        bool HasBot(CupState.Team team) => team.members.Exists(IsBot);

        bool IsBot(int member) => world.Players.Find(member) is { IsBot: true };
    }

    /// <summary>Sixteen teams of bots, for a cup that nobody has seen.</summary>
    public static List<CupState.Team> OfAnyCup(Turn turn)
    {
        var state = new CupState();
        Deal(turn, state);
        state.entries.Clear();
        Fill(turn.World, state);
        return state.teams;
    }

    /// <summary>Lets a player into the teams without a fight, if he is there when they are formed.</summary>
    private sealed class CupInvitation
    {
        public bool isStanding;
    }
}
