using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The teams of the world cup while they are being formed.</summary>
internal static class CupTeams
{
    /// <summary>Between two bots who join a player's team.</summary>
    public const int SecondsToJoin = 4;

    private const int LongestName = 15;
    private const int NextTeam = 100;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_COMPETITOR_TEAM_QUERY, static turn => Send(turn, Cup.Instance.Act(turn), isAsked: true));
        routes.On<GameEvent>(ProtocolType.CS_COMPETITOR_TEAM_JOIN, Join, SendState);
        routes.On(ProtocolType.CS_COMPETITOR_TEAM_LEAVE, Leave, SendState);
        routes.On<GameEvent>(ProtocolType.CS_COMPETITOR_TEAM_CREATE, Create, SendState);
    }

    /// <summary>Tells everybody who may be looking that a team has changed.</summary>
    /// <param name="except">The player who gets an answer anyway.</param>
    public static void TellAll(Turn turn, Cycle<CupState> cycle, Player? except = null)
    {
        foreach (var player in cycle.players.Select(turn.World.Players.Find).OfType<Player>()
            .Where(player => player.Session is not null && player != except))
        {
            Send(turn.For(player), cycle, isAsked: false);
        }
    }

    private static void SendState(Turn turn) => Send(turn, Cup.Instance.Advance(turn), isAsked: false);

    private static void Send(Turn turn, Cycle<CupState> cycle, bool isAsked)
    {
        var ranks = Cup.Instance.Ranking(turn, cycle).Select(static row => row.Player.Id).Index()
            .ToDictionary(static row => row.Item, static row => row.Index + 1);
        var start = Cup.Instance.CalendarOf(turn.World).StartOf(cycle.number!.Value);
        turn.Send(ProtocolType.SC_COMPETITOR_TEAM_QUERY, new CompetitorTeamInfo
        {
            startTime = (uint)(start + (17 * 60)),
            endTime = (uint)(start + (21 * 60)),

            // The game shows twelve: those that somebody can still join come first.
            teamList = [.. cycle.state.teams.OrderBy(static team => team.members.Count >= CupRules.TeamSize)
                .Select(team => new CompetitorTeam
                {
                    teamID = team.id,
                    teamName = team.name,
                    members = [.. team.members.Select(turn.World.Players.Find).OfType<Player>().Select(Describe)],
                })],
            freeMembers = [.. CupSeats.Free(turn.World, cycle.state).Select(Describe)],
            fromQuery = isAsked,
        });

        CompetitorTeamMember Describe(Player player)
        {
            var cards = Cards.Commanders(player).ToList();
            return new CompetitorTeamMember
            {
                playerID = player.Id,
                playerName = player.Face.playername,
                avatarID = player.Face.avatarmodel,
                zhanli = Power.Of(player),
                cardCsvList = cards.ConvertAll(static card => card.cardID),
                memberRank = ranks.GetValueOrDefault(player.Id),
                avatarInfo = player.Face.avatarInfo,
                cardSkinList = cards.ConvertAll(static card => card.cardSkinId),
            };
        }
    }

    // Only players who have qualified take part, and only while teams are formed.
    private static Cycle<CupState> Enter(Turn turn)
    {
        var cycle = Cup.Instance.Act(turn);
        Refusal.Unless(Cup.StageNow(turn) == ECompetitorStage.ECOMP_STAGE_BUILD_TEAM, "UI_WorldCup_Notice17");
        Refusal.Unless(cycle.state.entries.GetValueOrDefault(turn.Player.Id) is { wins: > 0 }, "Cup_NotQualified");
        return cycle;
    }

    private static CupState.Team? TeamOf(Turn turn, Cycle<CupState> cycle) =>
        cycle.state.teams.Find(team => team.members.Contains(turn.Player.Id));

    private static void Join(Turn turn, GameEvent request)
    {
        var cycle = Enter(turn);
        Refusal.Unless(TeamOf(turn, cycle) is null, Refusal.AlreadyDone);
        var team = cycle.state.teams.Find(team => team.id == request.Number(0)) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(team.members.Count < CupRules.TeamSize, "Refused_SeatTaken");
        team.members.Add(turn.Player.Id);
        Welcome(turn, cycle, team);
    }

    private static void Leave(Turn turn)
    {
        var cycle = Enter(turn);
        var team = TeamOf(turn, cycle) ?? throw new Refusal(Refusal.Gone);
        team.members.Remove(turn.Player.Id);

        // Bots who came for the players go with the last of them, so that others can found a team.
        if (team.id > NextTeam && team.members.TrueForAll(member => turn.World.Players.Find(member) is not { IsBot: false }))
        {
            cycle.state.teams.Remove(team);
        }

        TellAll(turn, cycle, turn.Player);
    }

    private static void Create(Turn turn, GameEvent request)
    {
        var (cycle, name) = (Enter(turn), request.Text(0).Trim());
        Refusal.Unless(TeamOf(turn, cycle) is null, Refusal.AlreadyDone);
        Refusal.Unless(name.Length is > 0 and <= LongestName && PlayerName.IsDecent(name), "UI_WorldCup_Notice14");
        if (cycle.state.teams.Exists(team => string.Equals(team.name, name, StringComparison.OrdinalIgnoreCase)))
        {
            turn.Send(ProtocolType.SC_COMPETITOR_TEAM_SAME_NAME);
            return;
        }

        Refusal.Unless(cycle.state.teams.Count < CupRules.Teams, "Cup_NoRoom");
        var id = Math.Max(NextTeam, cycle.state.teams.Select(static team => team.id).DefaultIfEmpty().Max()) + 1;
        var team = new CupState.Team { id = id, name = name, members = [turn.Player.Id] };
        cycle.state.teams.Add(team);
        Welcome(turn, cycle, team);
    }

    // Bots take the free seats one after the other.
    private static void Welcome(Turn turn, Cycle<CupState> cycle, CupState.Team team)
    {
        cycle.state.entries[turn.Player.Id].hasTeam = true;
        for (var (seat, wait) = (team.members.Count, SecondsToJoin); seat < CupRules.TeamSize; seat++, wait += SecondsToJoin)
        {
            cycle.Later(turn, wait, "join", team.id);
        }

        TellAll(turn, cycle, turn.Player);
    }
}
