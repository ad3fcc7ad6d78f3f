using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Server;

/// <summary>The map of a war between rooms: how it looks, and what players order there.</summary>
internal static class RoomWarOrders
{
    private static readonly velmorSerializer _serializer = new();

    public static void Register(Routes routes)
    {
        routes.On(CS_REQ_GLOBAL_WAR_INFO, Enter);
        routes.On<CSReqGuildWarAct>(CS_REQ_GLOBAL_WAR_ACT, Act);
        routes.On(CS_REQ_GLOBAL_WAR_PLAYER_RANKING, static turn => Report(turn, SendKills));
        routes.On<CSReqGlobalWarBattleFeed>(CS_REQ_GLOBAL_WAR_BATTLE_FEED, static (turn, _) => Report(turn, SendFeed));
        routes.On(CS_REQ_GLOBAL_BUY_BATTLE_COUNT, static turn => Order(turn, static field => field.OrderBattle()));
        routes.On(CS_REQ_GLOBAL_CLEAR_TIRED_LAYER, static turn => Order(turn, static field => field.OrderRefreshment()));
        routes.On<CSReqGuildWarMasterCmd>(CS_REQ_GLOBAL_WAR_MASTER_CMD, static (turn, request) =>
            Order(turn, field => Refusal.Unless(field.OrderFocus(field.Seen((int)request.building_id)), "UI_GuildWar_CmdInCD")));
    }

    /// <summary>The best fighters and what has happened, for somebody whose war ends: he looks at both when it is gone.</summary>
    public static void SendReports(Turn turn, WarMap map)
    {
        SendKills(turn, map);
        SendFeed(turn, map);
    }

    // A player who was sent away while he arranged his troops still comes back to the map, and reads there why nothing works.
    private static RoomWar Own(Turn turn) => RoomWars.Of(turn) ?? throw new Refusal(
        RoomWars.BannedUntil(turn.World, turn.Player) > turn.Now ? "UI_TeamBattle_Notice47" : "UI_GuildWar_WatchNotStart");

    private static void Order(Turn turn, Action<WarField> order)
    {
        var war = Own(turn);
        var field = RoomWars.Field(turn, war);
        field.Hear(turn.Player);
        RoomWars.Wake(turn, war);
        order(field);
        field.Tell();
    }

    // Whatever room the game names: nobody sees another war than his own.
    private static void Enter(Turn turn)
    {
        var war = Own(turn);
        var field = RoomWars.Field(turn, war);
        RoomWars.Wake(turn, war);
        field.Hear(turn.Player);
        field.Return(turn.Player);
        field.Tell();
        var shown = Twin<SCGlobalWarInfo>(field.ShowMap());
        shown.player_info = Describe(field, field.Me);
        shown.pair_info = Pair(field);
        turn.Send(SC_GLOBAL_WAR_INFO, shown);
        field.Voice.SendScore(field);
    }

    private static void Act(Turn turn, CSReqGuildWarAct request)
    {
        if (request.act_type == (uint)player_act_type.ACT_BUILDING_VIEW)
        {
            SendBuilding(turn, (int)request.building_id);
        }
        else if (WarOrders.IsOwn(turn, RoomWars.Of(turn)?.map, request))
        {
            Order(turn, field => WarOrders.Obey(field, request));
        }
    }

    private static void SendBuilding(Turn turn, int building)
    {
        var war = Own(turn);
        Refusal.Unless(building is > 0 and <= WarRoads.Buildings, Refusal.Malformed);
        var field = RoomWars.Field(turn, war);
        RoomWars.Wake(turn, war);
        field.Hear(turn.Player);
        field.See(turn.Player);
        war.map.views.Remove(turn.Player.Id);
        field.Tell();
        war.map.views[turn.Player.Id] = field.Seen(building);
        SendBuilding(field, field.Seen(building));
    }

    public static void SendBuilding(WarField field, int building)
    {
        var shown = Twin<SCGlobalWarViewBuilding>(field.ShowBuilding(building));
        shown.pair_info = Pair(field);
        shown.all_players = field.PeopleAt(building).ConvertAll(fighter => Describe(field, fighter));
        field.Turn.Send(SC_GLOBAL_WAR_VIEW_BUILDING, shown);
    }

    // After the end the game has the last reports already.
    private static void Report(Turn turn, Action<Turn, WarMap> send)
    {
        if (RoomWars.Of(turn) is { } war)
        {
            send(turn, war.map);
        }
    }

    private static void SendKills(Turn turn, WarMap map) =>
        turn.Send(SC_GLOBAL_WAR_PLAYER_RANKING, new SCGlobalWarPlayerRanking
        {
            player_id = (uint)turn.Player.Id,
            PlayerScores = GuildWarRewards.Ranking(turn.World, map).ConvertAll(row => new GlobalWarPlayerScore
            {
                rank = row.rank,
                player_id = row.player_id,
                player_name = row.player_name,
                server_id = ServerOf(turn.World, (int)row.player_id),
                round_win = row.round_win,
                round_contribution = row.round_contribution,
                room_id = row.guild_id,
            }),
        });

    private static void SendFeed(Turn turn, WarMap map)
    {
        var field = new WarField(turn, map, RoomVoice.Instance);
        turn.Send(SC_GLOBAL_WAR_BATTLE_FEED,
            new SCGuildWarBattleFeed { guild_id_a = (uint)field.Red.id, guild_id_b = (uint)field.Blue.id, feeds = field.ShowFeed() });
    }

    private static GlobalWarPairNode Pair(WarField field)
    {
        var (red, blue, stage) = (field.Red, field.Blue, RoomWars.StageOf(field.Turn, field.Map));
        return new GlobalWarPairNode
        {
            room_info_a = new GlobalWarRoomSimpleInfo { room_id = (uint)red.id, total_fighting = (uint)red.power },
            room_info_b = new GlobalWarRoomSimpleInfo { room_id = (uint)blue.id, total_fighting = (uint)blue.power },
            battle_score_a = (uint)field.ScoreOf(red),
            battle_score_b = (uint)field.ScoreOf(blue),
            stage_idx = (uint)stage,
            stage_end_time = (uint)(stage == guild_war_stage.STAGE_ROUND_DEPLOY ? field.Map.begins : field.Map.ends),
        };
    }

    private static GlobalWarBuildingPlayerNode Describe(WarField field, WarFighter fighter)
    {
        var player = field.Turn.World.Players.Find(fighter.id)!;
        return new GlobalWarBuildingPlayerNode
        {
            player_id = (uint)fighter.id,
            player_name = player.Face.playername,
            avatar_id = (uint)player.Face.avatarmodel,
            server_id = ServerOf(field.Turn.World, fighter.id),
            room_id = (uint)field.Map.sides[fighter.side].id,
            room_title = (uint)field.Voice.PostOf(field.Turn, field.Map, player),
            win_count = (uint)fighter.wins,
            battle_count = (uint)fighter.used,
            tired_layer = (uint)fighter.fatigue,
            fighting = (uint)fighter.power,
            buy_battle_count = (uint)fighter.bought,
            round_contribution = (uint)fighter.earned,
            avatarInfo = player.Face.avatarInfo,
        };
    }

    private static uint ServerOf(World world, int player) => (uint)Bots.HomeServer(world, world.Players.Find(player)!);

    // Save for their people and sides, the messages of both wars are the same on the wire.
    private static T Twin<T>(object record)
        where T : class => (T)_serializer.Deserialize(typeof(T), new ProtoReader(_serializer.Serialize(record).ToArray()));
}
