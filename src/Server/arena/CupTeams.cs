using Shared;
using velmorprotocol;

namespace Server;

/// <summary>The teams of the world cup while they are being formed.</summary>
internal static class CupTeams
{
    private const int LongestName = 15;
    private const int NextTeam = 100;

    public static void Register(Routes routes)
    {
        routes.On(ProtocolType.CS_COMPETITOR_TEAM_QUERY, static turn => Send(turn, Cup.Instance.Advance(turn), isAsked: true));
        routes.On<GameEvent>(ProtocolType.CS_COMPETITOR_TEAM_JOIN, Join, SendState);
        routes.On(ProtocolType.CS_COMPETITOR_TEAM_LEAVE, Leave, SendState);
        routes.On<GameEvent>(ProtocolType.CS_COMPETITOR_TEAM_CREATE, Create, SendState);
    }

    /// <summary>Tells the humans of a team that it has changed.</summary>
    public static void TellMembers(Turn turn, Cycle<CupState> cycle, CupState.Team team)
    {
        foreach (var member in team.members.Select(turn.World.Players.Find).OfType<Player>().Where(static member => member.Session is not null))
        {
            Send(turn.For(member), cycle, isAsked: false);
        }
    }

    private static void SendState(Turn turn) => Send(turn, Cup.Instance.Advance(turn), isAsked: false);

    private static void Send(Turn turn, Cycle<CupState> cycle, bool isAsked)
    {
        var ranks = Cup.Instance.Ranking(turn, cycle).Select(static row => row.Player.Id).Index().ToDictionary(static row => row.Item, static row => row.Index + 1);
        var start = Cup.Instance.CalendarOf(turn.World).StartOf(cycle.number!.Value);
        turn.Send(ProtocolType.SC_COMPETITOR_TEAM_QUERY, new CompetitorTeamInfo
        {
            startTime = (uint)(start + (17 * 60)),
            endTime = (uint)(start + (21 * 60)),
            teamList = [.. cycle.state.teams.Select(team => new CompetitorTeam
            {
                teamID = team.id,
                teamName = team.name,
                members = [.. team.members.Select(turn.World.Players.Find).OfType<Player>().Select(Describe)],
            })],
            freeMembers = [.. Cup.Instance.Free(turn, cycle).Select(Describe)],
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

    // Only who has qualified takes part, and only while teams are formed.
    private static Cycle<CupState> Enter(Turn turn)
    {
        var cycle = Cup.Instance.Advance(turn);
        Refusal.Unless(Cup.StageNow(turn) == Cup.TeamBuilding, "UI_WorldCup_Notice17");
        Refusal.Unless(cycle.state.entries.GetValueOrDefault(turn.Player.Id) is { wins: > 0 }, "Cup_NotQualified");
        return cycle;
    }

    private static CupState.Team? TeamOf(Turn turn, Cycle<CupState> cycle) => cycle.state.teams.Find(team => team.members.Contains(turn.Player.Id));

    private static void Join(Turn turn, GameEvent request)
    {
        var cycle = Enter(turn);
        Refusal.Unless(TeamOf(turn, cycle) is null, Refusal.AlreadyDone);
        var team = cycle.state.teams.Find(team => team.id == request.Number(0)) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(team.members.Count < Cup.TeamSize, "Refused_SeatTaken");
        team.members.Add(turn.Player.Id);
        Welcome(turn, cycle, team);
    }

    private static void Leave(Turn turn)
    {
        var cycle = Enter(turn);
        var team = TeamOf(turn, cycle) ?? throw new Refusal(Refusal.Gone);
        team.members.Remove(turn.Player.Id);
        TellMembers(turn, cycle, team);
        if (team.members.Count == 0)
        {
            cycle.state.teams.Remove(team);
        }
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

        Refusal.Unless(cycle.state.teams.Count < Cup.Teams, "Cup_NoRoom");
        var team = new CupState.Team { id = Math.Max(NextTeam, cycle.state.teams.Select(static team => team.id).DefaultIfEmpty().Max()) + 1, name = name, members = [turn.Player.Id] };
        cycle.state.teams.Add(team);
        Welcome(turn, cycle, team);
    }

    // Bots take the free seats one after the other.
    private static void Welcome(Turn turn, Cycle<CupState> cycle, CupState.Team team)
    {
        for (var (seat, wait) = (team.members.Count, 2); seat < Cup.TeamSize; seat++, wait += 3)
        {
            cycle.Later(turn, wait, "join", team.id);
        }
    }
}
