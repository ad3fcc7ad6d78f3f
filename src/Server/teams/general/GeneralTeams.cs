using Shared;
using velmorprotocol;

namespace Server;

/// <summary>
/// Teams of three who fight together. Sellswords take every free seat within seconds, and make way for a player who wants it.
/// Whoever leads the team, or the first player after him, starts it.
/// </summary>
internal static class GeneralTeams
{
    /// <summary>A team in which nothing happens for this long ends.</summary>
    public const int SecondsOfRest = 600;

    private const string Ends = "team.ends", Starts = "team.starts", Comes = "team.comes";
    private const int SecondsAfterRefusal = 60;
    private const int SecondsBetweenQuestions = 20;
    private const int TeamsOfBots = 3;
    private const int HelpersOffered = 8;
    private const int LeastPatience = 7, MostPatience = 11;

    public static void Register(Routes routes)
    {
        routes.HasRooms(TeamRoom.Kind, Tell);
        routes.AtStart(static turn => Invitations(turn).Clear());
        routes.AtLogin(LoginStep.InCity, static turn =>
        {
            // The questions went with the connection.
            Invitations(turn).Remove(turn.Player.Id);
            SendEnd(turn, ETeamEnd.Lost);
        });
        routes.OnTimer(Ends, static (turn, numbers) => End(turn, numbers[0]));
        routes.OnTimer(Starts, static (turn, numbers) => StartForBot(turn, numbers[0]));
        routes.OnTimer(Comes, static (turn, numbers) => TakeIn(turn, numbers[0], numbers[1], numbers[2]));
        On(ETeamOperation.List, static (turn, request) => SendList(turn, LevelOf(turn, request)));
        On(ETeamOperation.Found, FoundTeam);
        On(ETeamOperation.Join, static (turn, request) => JoinTeam(turn, TeamRoom.Find(turn.World, request.Number(1))));
        On(ETeamOperation.Answer, AnswerInvitation);
        On(ETeamOperation.Leave, static (turn, _) => LeaveTeam(turn));
        On(ETeamOperation.Invite, InvitePlayer);
        On(ETeamOperation.SendAway, SendPlayerAway);
        On(ETeamOperation.Hide, static (turn, request) =>
        {
            var team = Led(turn);
            team.IsHidden = request.Number(1) != 0;
            Tell(turn, team.Room);
        });
        On(ETeamOperation.Start, static (turn, _) =>
        {
            var team = Led(turn);
            Refusal.Unless(Bandits.Level(turn, team.Level) is not null, "Team_CampIsGone");
            GoToField(turn, team);
        });
        On(ETeamOperation.Ready, static (turn, _) => TeamFights.SetReady(turn, Own(turn)));
        On(ETeamOperation.Own, static (turn, _) => SendOwn(turn));
        On(ETeamOperation.Helpers, SendHelpers);

        void On(ETeamOperation operation, Action<Turn, GameEvent> run) =>
            routes.On<GameEvent>(ProtocolType.CS_TEAM, operation, (turn, request) =>
            {
                Refusal.Unless(request.Number(0) == (int)ETeamType.Bandits, Refusal.Malformed);
                run(turn, request);
            }, static turn => Send(turn, ETeamOperation.Answered));
    }

    /// <summary>Takes a player out of his team and says why.</summary>
    public static void Drop(Turn turn, TeamRoom team, Player player, ETeamEnd why)
    {
        Rooms.Leave(turn, team.Room, player);
        SendEnd(turn.For(player), why);
    }

    /// <summary>The team may rest for a while from now on.</summary>
    public static void Rest(Turn turn, TeamRoom team, int seconds)
    {
        team.Ends = turn.Now + seconds;
        turn.Forget(Ends, team.Room.id);
        turn.Later(seconds, Ends, team.Room.id);
    }

    public static void Send(Turn turn, ETeamOperation operation, params IEnumerable<OneTeam> teams) =>
        turn.Send(ProtocolType.SC_TEAM,
            new TeamInfo { iType = (int)ETeamType.Bandits, iOpType = (int)operation, kTeams = [.. teams] });

    public static OneTeam Describe(World world, TeamRoom team, bool withTroops) => new()
    {
        iId = team.Room.id,
        iLevel = team.Level,
        iZhanliLimit = team.LeastPower,
        bIsSecret = team.IsHidden,
        uiAutoDisbandTime = (uint)team.Ends,
        kMembers =
        [
            .. from place in team.Room.seats.Index()
               let player = world.Players.Find(place.Item)
               where player is not null
               select new TeamMember
               {
                   kPlayerBase = GlobalArena.Describe(world, player),
                   iState = (int)(team.Room.ready.Contains(player.Id) ? ETeamMemberState.Ready : ETeamMemberState.Waiting),
                   iPos = place.Index,
                   bIsCaptain = player.Id == team.Captain,
                   isMercenary = player.IsBot,
                   bTroop = withTroops
                       ? new PVPRegister { abs = PublishedRecord.InShort(Armies.Of(world, player, EBattleType.EBT_Bandit)) }
                       : null,
               },
        ],
    };

    private static TeamBook Book(Turn turn) => turn.World.Documents.Get("generalteams").Part<TeamBook>();

    private static Dictionary<int, Dictionary<int, int>> Invitations(Turn turn) => Book(turn).invitations;

    private static TeamRoom Own(Turn turn) => TeamRoom.Of(turn.World, turn.Player) ?? throw new Refusal("Team_None");

    private static TeamRoom Led(Turn turn)
    {
        var team = Own(turn);
        Refusal.Unless(team.Captain == turn.Player.Id, "Team_OnlyCaptain");
        Refusal.Unless(!team.IsInField, "Team_InField");
        return team;
    }

    private static CSVLevel.Item LevelOf(Turn turn, GameEvent request) =>
        Bandits.Level(turn, request.Number(1)) ?? throw new Refusal(Refusal.Malformed);

    private static void SendOwn(Turn turn)
    {
        if (TeamRoom.Of(turn.World, turn.Player) is { } team)
        {
            Send(turn, ETeamOperation.Own, Describe(turn.World, team, withTroops: true));
        }
        else
        {
            SendEnd(turn, ETeamEnd.Left);
        }
    }

    private static void SendEnd(Turn turn, ETeamEnd why) => turn.Send(ProtocolType.SC_TEAM, new TeamInfo
    {
        iType = (int)ETeamType.Bandits,
        iOpType = (int)ETeamOperation.Leave,
        iErrorCode = (int)why,
    });

    // A seat was taken or left, or somebody is ready.
    private static void Tell(Turn turn, Room room)
    {
        var (world, team) = (turn.World, new TeamRoom(room));
        var humans = team.Humans(world);
        if (humans is not [var first, ..])
        {
            turn.Forget(Ends, room.id);
            return;
        }

        team.Captain = room.seats.Contains(team.Captain) ? team.Captain : first.Id;
        if (!room.IsFull)
        {
            Rooms.Fill(turn, room);
        }

        // Also before the battle, which shows everybody's comrades: the last of them may have come only now.
        var told = Describe(world, team, withTroops: true);
        humans.ForEach(player => Send(turn.For(player), ETeamOperation.Own, told));
        if (team.IsInField && room.AllAreReady)
        {
            TeamFights.Begin(turn, team);
        }
    }

    private static void SendList(Turn turn, CSVLevel.Item level)
    {
        Gather(turn, level);
        Send(turn, ETeamOperation.List, TeamRoom.All(turn.World)
            .Where(team => team.Level == level.id && !team.IsHidden && !team.IsInField && team.SeatFor(turn.World) is not null)
            .OrderByDescending(team => team.Humans(turn.World).Count)
            .Select(team => Describe(turn.World, team, withTroops: false)));
    }

    // Some sellswords always look for a third man, where somebody looks for a team; others may still read of those elsewhere.
    private static void Gather(Turn turn, CSVLevel.Item level)
    {
        var world = turn.World;
        var idle = TeamRoom.All(world).Where(team => team.Humans(world).Count == 0).ToList();
        foreach (var team in idle.Where(team => turn.Now >= team.Ends))
        {
            Rooms.Close(turn, team.Room);
        }

        var missing = TeamsOfBots - idle.Count(team => team.Level == level.id && turn.Now < team.Ends);
        var free = Bots.Near(world, Power.Of(turn.Player), 2 * missing, turn.Random,
            bot => Rooms.Of(world, TeamRoom.Kind, bot) is null);
        foreach (var pair in free.Chunk(2).Where(static pair => pair.Length == 2))
        {
            var team = TeamRoom.Open(turn.For(pair[0]), level.id, 0, turn.Now + SecondsOfRest);
            Rooms.Sit(turn, team.Room, pair[1]);
        }
    }

    private static void FoundTeam(Turn turn, GameEvent request)
    {
        // Nobody asks for more than he brings.
        var (level, leastPower) =
            (LevelOf(turn, request), Math.Clamp(request.intparam!.ElementAtOrDefault(2), 0, Power.Of(turn.Player)));
        Bandits.Require(turn, level);
        Rest(turn, TeamRoom.Open(turn, level.id, leastPower, 0), SecondsOfRest);
        SendOwn(turn);
    }

    private static void JoinTeam(Turn turn, TeamRoom? team, int? seat = null)
    {
        Refusal.Unless(team is { IsInField: false } && (!team.IsHidden || seat is not null), Refusal.Gone);
        Refusal.Unless(Power.Of(turn.Player) >= team.LeastPower, "Team_TooWeak");
        Bandits.Require(turn, CSVLevel.Instance().GetItem(team.Level)!);
        Refusal.Unless(TeamRoom.Of(turn.World, turn.Player) is null, "Refused_Seated");
        var place = team.SeatFor(turn.World, seat) ?? throw new Refusal("Refused_SeatTaken");
        Rest(turn, team, SecondsOfRest);
        Sit(turn, team, turn.Player, place);
        if (turn.World.Players.Find(team.Captain) is { IsBot: true })
        {
            turn.Later(turn.Random.Next(LeastPatience, MostPatience), Starts, team.Room.id);
        }
    }

    private static void Sit(Turn turn, TeamRoom team, Player player, int seat)
    {
        // Without a word in between, or another sellsword would be called.
        team.Room.ready.Remove(team.Room.seats[seat]);
        team.Room.seats[seat] = 0;
        Rooms.Sit(turn, team.Room, player, seat);
    }

    private static void LeaveTeam(Turn turn)
    {
        if (TeamRoom.Of(turn.World, turn.Player) is { } team)
        {
            Rooms.Leave(turn, team.Room, turn.Player);
        }

        SendEnd(turn, ETeamEnd.Left);
    }

    private static void InvitePlayer(Turn turn, GameEvent request)
    {
        var (team, id, seat) = (Led(turn), request.Number(2), request.Number(3));
        if (turn.World.Players.Find(id) is not { HasCharacter: true } player || player == turn.Player)
        {
            throw new Refusal(Refusal.NoSuchPlayer);
        }

        Refusal.Unless(!team.Room.seats.Contains(id), Refusal.AlreadyDone);
        if (player.IsBot)
        {
            turn.Later(turn.Random.Next(1, 4), Comes, team.Room.id, id, seat);
            SayAsked();
            return;
        }

        Refusal.Unless(player.Session is not null, "Team_NotHere");
        Refusal.Unless(Limits.Has(player, ELimitIndex.LI_Bandit), "Team_NotYet");
        Refusal.Unless(TeamRoom.Of(turn.World, player) is null, "Team_Elsewhere");
        Refusal.Unless(!Book(turn).refusals.Exists(said => said.guest == id && said.captain == turn.Player.Id
            && turn.Now - said.time is >= 0 and < SecondsAfterRefusal), "Team_DeclinedJustNow");
        var invitations = Invitations(turn);
        invitations.TryAdd(id, []);
        if (!invitations[id].ContainsKey(team.Room.id))
        {
            // With a new team for each question there would be no end of them.
            var asked = Book(turn).asked;
            asked.RemoveAll(old => turn.Now - old.time is < 0 or >= SecondsBetweenQuestions);
            Refusal.Unless(!asked.Exists(old => old.guest == id && old.captain == turn.Player.Id), "Duel_InvitedAlready");
            asked.Add(new Asked { guest = id, captain = turn.Player.Id, time = turn.Now });
            var told = Describe(turn.World, team, withTroops: false);
            told.iInviter = turn.Player.Id;
            Send(turn.For(player), ETeamOperation.Invite, told);
        }

        // Otherwise he still has the question before him.
        invitations[id][team.Room.id] = seat;
        SayAsked();

        void SayAsked() => turn.Event(EGameEvent.GE_PopMessageBox, [], ["Team_Asked"]);
    }

    private static void AnswerInvitation(Turn turn, GameEvent request)
    {
        var id = request.Number(1);
        if (Invitations(turn).GetValueOrDefault(turn.Player.Id) is not { } own || !own.Remove(id, out var seat))
        {
            throw new Refusal(Refusal.Gone);
        }

        if (request.Number(2) != 0)
        {
            // Even if he can't come, his game has closed the question.
            turn.World.KeepStep();
            JoinTeam(turn, TeamRoom.Find(turn.World, id), seat);

            // He was glad of it, and may be asked for the next fight at once.
            Book(turn).asked.RemoveAll(old => old.guest == turn.Player.Id);
        }
        else if (turn.World.Players.Find(TeamRoom.Find(turn.World, id)?.Captain ?? 0) is { IsBot: false } captain)
        {
            var refusals = Book(turn).refusals;
            refusals.RemoveAll(said => turn.Now - said.time >= SecondsAfterRefusal);
            refusals.Add(new Asked { guest = turn.Player.Id, captain = captain.Id, time = turn.Now });
            turn.For(captain).Event(EGameEvent.GE_PopMessageBox, [], ["Team_Declined"]);
        }
    }

    // A bot that was invited, if there is still a seat for him.
    private static void TakeIn(Turn turn, int id, int guest, int wanted)
    {
        if (TeamRoom.Find(turn.World, id) is { IsInField: false } team && turn.World.Players.Find(guest) is { } bot
            && TeamRoom.Of(turn.World, bot) is null && team.SeatFor(turn.World, wanted) is { } seat)
        {
            Sit(turn, team, bot, seat);
        }
    }

    private static void SendPlayerAway(Turn turn, GameEvent request)
    {
        var (team, seat) = (Led(turn), request.Number(1));
        var player = turn.World.Players.Find(team.Room.seats.ElementAtOrDefault(seat)) ?? throw new Refusal(Refusal.Gone);
        Refusal.Unless(player != turn.Player, Refusal.Malformed);
        team.Room.sentAway.Add(player.Id);
        Drop(turn, team, player, ETeamEnd.SentAway);
    }

    private static void GoToField(Turn turn, TeamRoom team)
    {
        Refusal.Unless(team.Room.IsFull, "Team_NotFull");
        var humans = team.Humans(turn.World);
        Refusal.Unless(humans.TrueForAll(player => Bandits.CanPay(turn.For(player), team.Level)),
            humans is [_] ? "MilitaryOrdersNotEnough" : "Team_MateLacksOrders");
        team.IsInField = true;
        Rest(turn, team, TeamFights.SecondsToArrange);
        var told = Describe(turn.World, team, withTroops: true);
        humans.ForEach(player => Send(turn.For(player), ETeamOperation.Start, told));
    }

    private static void StartForBot(Turn turn, int id)
    {
        if (TeamRoom.Find(turn.World, id) is not { IsInField: false } team
            || turn.World.Players.Find(team.Captain) is not { IsBot: true } || team.Humans(turn.World).Count == 0)
        {
            return;
        }

        // A player who can't pay would keep the others waiting.
        foreach (var player in team.Humans(turn.World).Where(player => !Bandits.CanPay(turn.For(player), team.Level)))
        {
            Drop(turn, team, player, ETeamEnd.NoOrders);
        }

        if (team.Room.IsFull)
        {
            GoToField(turn, team);
        }
        else
        {
            turn.Later(LeastPatience, Starts, id);
        }
    }

    // In the field only those go who aren't ready, and the others fight without them.
    private static void End(Turn turn, int id)
    {
        if (TeamRoom.Find(turn.World, id) is { } team && turn.Now >= team.Ends)
        {
            foreach (var player in team.Humans(turn.World)
                .Where(player => !team.IsInField || !team.Room.ready.Contains(player.Id)))
            {
                Drop(turn, team, player, ETeamEnd.TooLate);
            }
        }
    }

    private static void SendHelpers(Turn turn, GameEvent request)
    {
        var players = turn.World.Players.Online.Where(player =>
            player != turn.Player && Limits.Has(player, ELimitIndex.LI_Bandit) && IsFree(player))
            .Concat(Bots.Near(turn.World, Power.Of(turn.Player), HelpersOffered, fits: IsFree)).Take(HelpersOffered);
        turn.Send(ProtocolType.SC_TEAM, new TeamInfo
        {
            iType = (int)ETeamType.Bandits,
            iOpType = (int)ETeamOperation.Helpers,
            kHelper = [.. players.Select(player => GlobalArena.Describe(turn.World, player))],
        });

        // Friends are in a list of their own.
        bool IsFree(Player player) => TeamRoom.Of(turn.World, player) is null && !Friends.AreFriends(turn.Player, player);
    }

    private sealed class TeamBook
    {
        /// <summary>By player, then by team: the seat that is kept in mind for him.</summary>
        public Dictionary<int, Dictionary<int, int>> invitations = [];

        /// <summary>The latest questions, and the latest refusals: nobody is asked again at once.</summary>
        public List<Asked> asked = [];
        public List<Asked> refusals = [];
    }

    private sealed class Asked
    {
        public int guest;
        public int captain;
        public long time;
    }
}
