using Shared;
using velmorprotocol;
using static Shared.EGlobalArenaOp;

namespace Server;

/// <summary>The grand arena for those who look at it: its matches, the players' troops, and who is worth watching.</summary>
internal static class GlobalArena
{
    private const int MostFollowed = 50;

    // Two home servers make up a region of CSVSingleArenaRegion.
    private const int ServersARegion = 2;

    private static GlobalArenaSeason Season => GlobalArenaSeason.Instance;

    public static void Register(Routes routes)
    {
        routes.Runs(Season);
        On(routes, EGA_QUALIFICATION_INFO, static (turn, _) => Open(turn));
        On(routes, EGA_QUERY_ARENA_INFO, static (turn, _) => Open(turn));
        On(routes, EGA_BATTLE_RESULT, static (turn, request) =>
        {
            var at = new MatchPlace(request.Number(0), request.Number(1), request.Number(2));
            turn.Send(ProtocolType.SC_GA_MATCH_INFO, Describe(at, Season.Advance(turn).state.Find(at)));
        });
        On(routes, EGA_FAVORITE, Follow);
        On(routes, EGA_RECOMAND_MATCH, static (turn, _) => Recommend(turn));
        On(routes, EGA_CHANGE_TROOP_ORDER, Order);
        On(routes, EGA_GET_BATTLE_RECORD, static (turn, request) =>
        {
            var record = Records.Find(turn.World, request.Text(0))?.battledata ?? throw new Refusal(Refusal.Gone);
            turn.Send(ProtocolType.SC_GLOBALARENA, new GameEvent
            {
                eventtype = (int)EGA_GET_BATTLE_RECORD,
                strparam = [request.Text(0)],
                bytesparam = [GlobalArenaSeason.Bytes(record)],
            });
        });
        On(routes, EGA_SET_TROOP_INFO, static (turn, request) =>
        {
            Limits.Require(turn, ELimitIndex.LI_SingleArena);
            GlobalTroops.Choose(turn, request.intparam ?? []);
            turn.Player.Part<GlobalStanding>().seen = turn.Now;
            SendTroops(turn, turn.Player);
            SendState(turn, Season.Advance(turn));
        });
        On(routes, EGA_GET_TROOP_INFO, static (turn, request) =>
            SendTroops(turn, turn.World.Players.Find(request.Number(1)) is { HasCharacter: true } player
                ? player
                : throw new Refusal(Refusal.NoSuchPlayer)));
        On(routes, EGA_GET_TROOP_DETAIL, static (turn, request) =>
        {
            var troop = GlobalTroops.Of(turn.World, turn.Player).Find(troop => troop.iTroopIndex == request.Number(0))
                ?? throw new Refusal("Troops_PlanEmpty");
            var register = new PVPRegister { abs = troop.abstractTroop, troop = troop.battleTroop };
            Send(turn, EGA_GET_TROOP_DETAIL, [troop.iTroopIndex], GlobalArenaSeason.Bytes(register));
        });
        routes.AtLogin(LoginStep.InCity, SendFrame);
        routes.ForDemo(DemoStep.Company, static turn =>
        {
            GlobalTroops.Choose(turn, [0, 1, 2]);
            turn.Player.Part<GlobalStanding>().seen = turn.Now;
        });
        routes.KeepsTimes<GlobalStanding>(static (own, times) => times.Past(ref own.seen));
    }

    public static void On(Routes routes, EGlobalArenaOp operation, Action<Turn, GameEvent> run) =>
        routes.On(ProtocolType.CS_GLOBALARENA, operation, run);

    public static void Send(Turn turn, EGlobalArenaOp operation, List<int> numbers, params IEnumerable<byte[]> records) =>
        turn.Send(ProtocolType.SC_GLOBALARENA,
            new GameEvent { eventtype = (int)operation, intparam = numbers, bytesparam = [.. records] });

    public static void SendFrame(Turn turn)
    {
        if (turn.Player.Look<GlobalStanding>().frame is > 0 and var frame)
        {
            Send(turn, EGA_DETAIL_FRAME, [frame]);
        }
    }

    public static void TellWatchers(Turn turn, Cycle<GlobalArenaState> cycle)
    {
        foreach (var player in GlobalArenaSeason.Watchers(turn.World))
        {
            SendState(turn.For(player), cycle);
        }
    }

    public static GlobalPlayer Describe(World world, Player player) => new()
    {
        iRegionId = (Bots.HomeServer(world, player) - 1) / ServersARegion,
        iServerId = Bots.HomeServer(world, player),
        iPlayerId = player.Id,
        strName = player.Face.playername,
        iShowCard = Cards.Shown(player)?.cardID ?? 0,
        iZhanli = Power.Of(player),
        avatarInfo = player.Face.avatarInfo,
    };

    // A player who has a seat takes part by looking at the arena.
    private static void Open(Turn turn)
    {
        turn.Player.Part<GlobalStanding>().seen = turn.Now;
        var cycle = Season.Advance(turn);
        SendState(turn,
            cycle.state.divisions.Exists(division => division.players.Contains(turn.Player.Id)) ? Season.Act(turn) : cycle);
        GlobalArenaBets.SendCounts(turn);
    }

    /// <summary>All divisions, also those that have nobody yet, and then how the hour and the player stand.</summary>
    private static void SendState(Turn turn, Cycle<GlobalArenaState> cycle)
    {
        var divisions = cycle.state.divisions;
        for (var place = 0; place <= GlobalArenaSeason.Settings.nDivisionCount; place++)
        {
            var division = divisions.ElementAtOrDefault(place) ?? new GlobalArenaState.Division();
            Send(turn, EGA_UPDATE, [], GlobalArenaSeason.Bytes(new DivisionInfo
            {
                DivisionIdx = place,
                kPlayers = [.. division.players.Select(turn.World.Players.Find).OfType<Player>()
                    .Select(player => Describe(turn.World, player))],
                kMatchStageInfo = [.. division.matches.GroupBy(static match => match.stage).Select(stage => new MatchStageInfo
                {
                    kMatchInfo = [.. stage.Select((match, index) => Describe(new MatchPlace(place, stage.Key, index), match))],
                })],
            }));
        }

        var period = Season.Now(turn);
        var seats = divisions.Take(GlobalArenaSeason.Settings.nDivisionCount).SelectMany(static division => division.players)
            .Select(turn.World.Players.Find).OfType<Player>().OrderByDescending(Power.Of)
            .Select(static player => player.Id).ToList();
        Send(turn, EGA_QUALIFICATION_INFO,
        [
            period.Phase, (int)period.End, (int)period.Start + GlobalArenaSeason.Settings.nWaitingPeriod,
            1 + seats.IndexOf(turn.Player.Id), seats.Count, GlobalTroops.AreReady(turn.Player) ? 1 : 0,
        ]);
    }

    private static MatchInfo Describe(MatchPlace at, GlobalArenaState.Match match) => new()
    {
        nCurrRound = match.rounds.Count,
        nPlayerIndex = match.sides,
        kMatchResults = match.rounds,
        nDivisionIdx = at.Division,
        nStage = at.Stage,
        nMatchIdx = at.Match,
    };

    private static void SendTroops(Turn turn, Player player)
    {
        var troops = GlobalTroops.InShort(turn.World, player);
        if (player == turn.Player)
        {
            // The game looks up which plans stand for the three arenas.
            Troops.SendDefenders(turn);
        }

        Send(turn, EGA_GET_TROOP_INFO, [Describe(turn.World, player).iRegionId, player.Id, .. OrderOf(turn, player)],
            troops.Select(GlobalArenaSeason.Bytes));
    }

    private static List<int> OrderOf(Turn turn, Player player) =>
        OwnMatch(turn, player) is { } own ? own.Side == 0 ? own.Match.homeOrder : own.Match.awayOrder : [1, 2, 3];

    // The one in which a player fights now.
    private static (int Division, GlobalArenaState.Match Match, int Side)? OwnMatch(Turn turn, Player player) =>
        (from division in Season.Advance(turn).state.divisions.Index()
         let place = division.Item.players.IndexOf(player.Id)
         let stage = Season.Stage(turn, division.Index)
         where place >= 0 && stage is not null
         from match in division.Item.StageAt(stage!.Value)
         where match.sides.Contains(place)
         select ((int, GlobalArenaState.Match, int)?)(division.Index, match, match.sides.IndexOf(place))).FirstOrDefault();

    private static void Order(Turn turn, GameEvent request)
    {
        var order = request.intparam?.Skip(2).ToList() ?? [];
        Refusal.Unless(order.Order().SequenceEqual([1, 2, 3]), Refusal.Malformed);
        var own = OwnMatch(turn, turn.Player);
        Refusal.Unless(own is { } match && match.Division == request.Number(0) && match.Match.stage == request.Number(1),
            "GlobalArena_NoMatch");
        Refusal.Unless(Season.AreBetsOpen(turn), "GlobalArena_Begun");
        Season.Act(turn);
        (own.Value.Match.homeOrder, own.Value.Match.awayOrder) = own.Value.Side == 0
            ? (order, own.Value.Match.awayOrder)
            : (own.Value.Match.homeOrder, order);
        Send(turn, EGA_CHANGE_TROOP_ORDER, request.intparam!);
    }

    private static void Follow(Turn turn, GameEvent request)
    {
        var (follows, id) = (turn.Player.Part<GlobalStanding>().follows, request.Number(2));
        switch ((EGlobalArenaFollow)request.Number(0))
        {
            case EGlobalArenaFollow.Add:
                Refusal.Unless(turn.World.Players.Find(id) is { HasCharacter: true }, Refusal.NoSuchPlayer);
                Refusal.Unless(!follows.Contains(id), Refusal.AlreadyDone);
                Refusal.Unless(follows.Count < MostFollowed, Refusal.AtHighest);
                follows.Add(id);
                break;
            case EGlobalArenaFollow.Remove:
                follows.Remove(id);
                break;
            default:
                turn.Send(ProtocolType.SC_GLOBALARENA, new GameEvent
                {
                    eventtype = (int)EGA_FAVORITE,
                    intparam = [0],
                    uintparam = [.. follows.Select(turn.World.Players.Find).OfType<Player>()
                        .SelectMany(player => new[] { (uint)Describe(turn.World, player).iRegionId, (uint)player.Id })],
                });
                return;
        }

        Send(turn, EGA_FAVORITE, [.. request.intparam!]);
    }

    // The match of this stage whose sides are the most alike.
    private static void Recommend(Turn turn)
    {
        var best = (from division in Season.Advance(turn).state.divisions.Index()
                    let stage = Season.Stage(turn, division.Index)
                    where stage is not null
                    from match in division.Item.StageAt(stage!.Value).Index()
                    let powers = match.Item.sides.ConvertAll(side =>
                        Power.Of(turn.World.Players.Find(division.Item.players[side])!))
                    orderby powers.Max() / (1.0 + powers.Min())
                    select new List<int> { division.Index, match.Index }).FirstOrDefault();
        Send(turn, EGA_RECOMAND_MATCH, best ?? throw new Refusal("GlobalArena_NoMatch"));
    }
}
