using Shared;
using velmorprotocol;
using static Shared.guild_war_stage;

namespace Server;

/// <summary>Wars between two rooms: one is made whenever players look for it, with bots for the seats that are free.</summary>
internal static class RoomWars
{
    private const string Edge = "roomwar.edge";
    private const int Region = 0;
    private const int SecondsOfGrace = 5;
    private const int FirstSide = 1_000_000;
    private const int Won = 35;
    private const int Lost = 36;

    // Souls by place, in wins of the player's best campaign level.
    private const int MostWins = 20;
    private const int FewestWins = 5;
    private const double ShareOfLaterWars = 0.2;

    public static CSVGlobalWar.Item Rules => CSVGlobalWar.Instance().GetItem(Region)!;

    private static RoomVoice Voice => RoomVoice.Instance;

    public static void Register(Routes routes)
    {
        routes.OnTimer(Edge, static (turn, numbers) => Play(turn, numbers[0]));
        routes.AtStart(static start => start.World.EverySecond(static turn =>
        {
            foreach (var war in Kept(turn).wars.Where(static war => war.map.watchers.Count > 0)
                .Select(static war => war.id).ToList())
            {
                Play(turn, war);
            }
        }));
        routes.AtTown(static turn =>
        {
            if (Kept(turn).wars.Exists(war => war.map.watchers.ContainsKey(turn.Player.Id)))
            {
                Book(turn).wars.ForEach(war => WarField.Miss(war.map, turn));
            }
        });
        routes.Shows(ERewardType.RT_GlobalContribution, SendHonour);
        routes.AtLogin(LoginStep.InCity, SendHonour);
        routes.KeepsTimes(static (world, times) =>
        {
            var book = world.Documents.Get("roomwars").Part<RoomWarBook>();
            times.End(book.banned, Rules.nPunishTime);

            // A war that is ahead of the clock can't be played on.
            book.wars.FindAll(war => war.reached > world.Now).ForEach(war => times.Past(ref war.map.ends));
        });
    }

    public static long BannedUntil(World world, Player player) =>
        world.Documents.Get("roomwars").Look<RoomWarBook>().banned.GetValueOrDefault(player.Id);

    /// <summary>The player's war as it stands now.</summary>
    public static RoomWar? Of(Turn turn)
    {
        var own = Kept(turn).wars.Find(war => war.Has(turn.Player.Id)) is { } war ? Play(turn, war.id) : null;
        return own?.Has(turn.Player.Id) == true ? own : null;
    }

    public static WarField Field(Turn turn, RoomWar war) => new(turn, war.map, Voice);

    public static guild_war_stage StageOf(Turn turn, WarMap map) =>
        turn.Now < map.begins ? STAGE_ROUND_DEPLOY : STAGE_ROUND_BATTLE;

    /// <summary>Begins a war. Bots of about the humans' power fill both rooms, so that both are equally strong.</summary>
    public static void Begin(Turn turn, List<Player> red, List<Player> blue)
    {
        var (world, book, size) = (turn.World, Book(turn), Rules.nPlayerCountPerRoom);
        var (masters, present) = ((red[0], blue.FirstOrDefault()), red.Concat(blue).ToList());
        var humans = present.FindAll(static player => !player.IsBot);
        var power = humans.Sum(Power.Of) / humans.Count;
        var bots = Bots.Near(world, power, (2 * size) - present.Count, turn.Random, bot => !present.Contains(bot));
        foreach (var bot in bots.OrderByDescending(Power.Of))
        {
            var weaker = blue.Count >= size || (red.Count < size && red.Sum(Power.Of) <= blue.Sum(Power.Of)) ? red : blue;
            weaker.Add(bot);
        }

        var war = new RoomWar { id = ++book.last, opens = turn.Now, reached = turn.Now };
        var begins = turn.Now + Rules.nDeployTime;
        war.map = WarField.Make(
            new WarSide { id = FirstSide + (2 * war.id), master = masters.Item1.Id, power = red.Sum(Power.Of) },
            new WarSide { id = FirstSide + (2 * war.id) + 1, master = (masters.Item2 ?? blue[0]).Id, power = blue.Sum(Power.Of) },
            [.. red.Select(static player => GuildWar.Enlist(player, 0)),
                .. blue.Select(static player => GuildWar.Enlist(player, 1))],
            Voice, begins, begins + Rules.nBattleTime, turn.Random.Next());
        book.wars.Add(war);
        turn.Later(Rules.nDeployTime, Edge, war.id);
        turn.Later(Rules.nDeployTime + Rules.nBattleTime, Edge, war.id);
        SendStage(turn, war);
    }

    /// <summary>Notes that somebody has given an order, has come to the map, or looks at a building.</summary>
    public static void Wake(Turn turn, RoomWar war)
    {
        war.acted[turn.Player.Id] = turn.Now;
        if (war.warned.Remove(turn.Player.Id))
        {
            turn.Event(EGameEvent.GE_GLOBAL_WAR_LEAVE_AUTO_STATE);
        }
    }

    private static RoomWarBook Book(Turn turn) => turn.World.Documents.Get("roomwars").Part<RoomWarBook>();

    private static RoomWarBook Kept(Turn turn) => turn.World.Documents.Get("roomwars").Look<RoomWarBook>();

    // Plays a war on to the present, second by second, and ends it when its time has come.
    private static RoomWar? Play(Turn turn, int id)
    {
        var world = turn.World;
        if (Book(turn).wars.Find(war => war.id == id) is not { } war)
        {
            return null;
        }

        while (war.reached < turn.Now && !war.map.isOver && war.reached < war.map.ends)
        {
            war.reached++;
            var pass = () => world.Clock.At(war.reached, () => Pass(new Turn(world, null, null), war));
            if (world.Clock.Present - war.reached > SecondsOfGrace)
            {
                world.Silently(pass);
            }
            else
            {
                pass();
            }
        }

        if (!war.map.isOver && war.reached < war.map.ends)
        {
            if (war.told != StageOf(turn, war.map))
            {
                SendStage(turn, war);
            }

            return war;
        }

        Finish(turn, war);
        return null;
    }

    private static void Pass(Turn turn, RoomWar war)
    {
        var field = Field(turn, war);
        field.SendTheGoneHome();
        field.Pass();
        field.Tell();
        WatchTheIdle(turn, war);
    }

    private static void SendStage(Turn turn, RoomWar war)
    {
        war.told = StageOf(turn, war.map);
        var deploys = war.told == STAGE_ROUND_DEPLOY;
        ToHumans(turn, war, (own, _) => own.Send(ProtocolType.SC_NOTIFY_GLOBAL_WAR_STAGE, new SCGlobalWarNotifyStage
        {
            stage_idx = (uint)war.told,
            stage_start_time = (uint)(deploys ? war.opens : war.map.begins),
            stage_end_time = (uint)(deploys ? war.map.begins : war.map.ends),
        }));
    }

    // A player who does nothing leaves his side a man short: he is warned, and then sent away for a while.
    private static void WatchTheIdle(Turn turn, RoomWar war)
    {
        foreach (var (id, acted) in war.acted.ToList())
        {
            if (war.map.Find(id) is not { } fighter || !war.map.watchers.ContainsKey(id)
                || fighter.state != player_state.STATE_IDLE || fighter.used >= WarRoads.BattlesToLose || turn.Now < war.map.begins)
            {
                war.acted[id] = turn.Now;
            }
            else if (turn.Now - acted >= Rules.nEnterAutoTime + Rules.nKickOffTime)
            {
                war.acted.Remove(id);
                war.dismissed.Add(id);
                Book(turn).banned[id] = turn.Now + Rules.nPunishTime;
                Field(turn, war).Leave(fighter);
                turn.For(turn.World.Players.Find(id)!).Event(EGameEvent.GE_GLOBAL_WAR_KICK_OFF);
            }
            else if (turn.Now - acted >= Rules.nEnterAutoTime && war.warned.Add(id))
            {
                turn.For(turn.World.Players.Find(id)!).Event(EGameEvent.GE_GLOBAL_WAR_ENRER_AUTO_STATE,
                    (int)(turn.Now + Rules.nKickOffTime));
            }
        }
    }

    private static void ToHumans(Turn turn, RoomWar war, Action<Turn, WarFighter> send)
    {
        foreach (var fighter in war.map.fighters.FindAll(static fighter => fighter.isHuman))
        {
            send(turn.For(turn.World.Players.Find(fighter.id)!), fighter);
        }
    }

    private static void Finish(Turn turn, RoomWar war)
    {
        var field = Field(turn, war);
        field.Close();
        var (red, blue) = (field.ScoreOf(0), field.ScoreOf(1));
        var winner = red == blue ? (war.map.sides[0].power <= war.map.sides[1].power ? 0 : 1) : red > blue ? 0 : 1;
        var places = war.map.fighters.OrderByDescending(static fighter => fighter.wins)
            .ThenByDescending(static fighter => fighter.earned).ToList();
        Book(turn).wars.Remove(war);
        ToHumans(turn, war, (own, fighter) =>
        {
            RoomWarOrders.SendReports(own, war.map);
            var seen = Field(own, war);
            own.Send(ProtocolType.SC_NOTIFY_GLOBAL_WAR_BATTLE_RLT, new SCGlobalWarNotifyBattleRlt
            {
                room_id_winner = (uint)war.map.sides[winner].id,
                room_id_loser = (uint)war.map.sides[1 - winner].id,
                room_id_a = (uint)seen.Red.id,
                room_id_b = (uint)seen.Blue.id,
                room_a_score = (uint)seen.ScoreOf(seen.Red),
                room_b_score = (uint)seen.ScoreOf(seen.Blue),
            });

            // The game heeds the result only of a map that it has opened.
            WarRooms.Send(own);
            if (fighter.HasFought)
            {
                var share = Daily.Count(own, Edge) == 0 ? 1 : ShareOfLaterWars;
                Daily.Add(own, Edge);
                Mails.Send(own, fighter.side == winner ? Won : Lost,
                [
                    new Reward(ERewardType.RT_GlobalContribution, 0, Math.Max(1, (int)(fighter.earned * share))),
                    Plunder.ByPlace(own.Player, places.IndexOf(fighter), MostWins, FewestWins, share),
                ]);
            }
        });
    }

    private static void SendHonour(Turn turn) =>
        turn.Event(EGameEvent.GE_GLOBAL_WAR_PLAYER_INFO, Assets.Held(turn.Player, ERewardType.RT_GlobalContribution));
}
