using Shared;
using velmorprotocol;
using static Shared.ProtocolType;

namespace Server;

/// <summary>What players ask for on the map of a guild war, and what they order there.</summary>
internal static class GuildWarOrders
{
    private static readonly GuildVoice _voice = GuildVoice.Instance;

    public static void Register(Routes routes)
    {
        routes.Runs(GuildWar.Mode);
        routes.AtTown(static turn =>
        {
            if (GuildWar.Mode.Kept(turn.World).maps.Exists(map => map.watchers.ContainsKey(turn.Player.Id)))
            {
                GuildWar.Mode.Advance(turn).state.maps.ForEach(map => WarField.Miss(map, turn));
            }
        });
        routes.On(CS_REQ_GUILD_WAR_STAGE, static turn => GuildWar.Mode.SendStage(turn, default));
        routes.On<CSReqGuildWarInfo>(CS_REQ_GUILD_WAR_INFO, Enter);
        routes.On<CSReqGuildWarAct>(CS_REQ_GUILD_WAR_ACT, Act);
        routes.On(CS_REQ_BUY_BATTLE_COUNT, static turn => Order(turn, static field => field.OrderBattle()));
        routes.On(CS_REQ_CLEAR_TIRED_LAYER, static turn => Order(turn, static field => field.OrderRefreshment()));
        routes.On<CSReqGuildWarMasterCmd>(CS_REQ_GUILD_WAR_MASTER_CMD, static (turn, request) => Order(turn, field =>
        {
            if (!field.OrderFocus(field.Seen((int)request.building_id)))
            {
                turn.Event(EGameEvent.GE_GUILD_WAR_CMD);
            }
        }));
    }

    /// <summary>The map on which a guild fights in this round.</summary>
    public static WarMap? MapOf(GuildSeason season, int guild) => season.maps.Find(map => map.SideOf(guild) >= 0);

    private static void Order(Turn turn, Action<WarField> order)
    {
        var season = GuildWar.Mode.Act(turn).state;
        var guild = Guilds.Of(turn.World, turn.Player)?.id ?? throw new Refusal("Refused_NoGuild");
        var field = new WarField(turn, MapOf(season, guild) ?? throw new Refusal("UI_GuildWar_WatchNotStart"), _voice);
        Refusal.Unless(field.Map.sides[field.Me.side].id == guild, Refusal.NotAllowed);
        field.Hear(turn.Player);
        order(field);
        field.Tell();
    }

    private static void Enter(Turn turn, CSReqGuildWarInfo request)
    {
        var guild = Guilds.Of(turn.World, turn.Player)?.id ?? throw new Refusal("Refused_NoGuild");
        var season = GuildWar.Mode.Act(turn).state;
        var map = MapOf(season, (int)request.guild_id);

        // His men fight on for the guild that he has left. On his new guild's map he could order nothing, and would read
        // of a defeat where a letter pays his victory.
        Refusal.Unless((request.guild_id != guild && !(map?.SideOf(guild) >= 0)) || !season.maps.Exists(other =>
            other.Find(turn.Player.Id) is { } own && other.sides[own.side].id != guild), "GuildWar_ForFormerGuild");

        // Guilds that only have bots fight without a map, even if a player joins one of them during the round.
        Refusal.Unless(map is not null, season.rounds.Count == 0 ? "UI_GuildWar_WatchNotStart" : "GuildWar_NoMap");
        var field = new WarField(turn, map, _voice);
        field.Hear(turn.Player);
        if (!map.isOver && map.Find(turn.Player.Id) is null && map.SideOf(guild) is >= 0 and var side)
        {
            // He has joined his guild since the round began.
            map.fighters.Add(GuildWar.Enlist(turn.Player, side));
            field.Post(map.Find(turn.Player.Id)!, field.HomeOf(side));
        }

        field.Return(turn.Player);
        field.Tell();
        GuildWarViews.SendInfo(field, season);
    }

    private static void Act(Turn turn, CSReqGuildWarAct request)
    {
        if ((player_act_type)request.act_type == player_act_type.ACT_BUILDING_VIEW)
        {
            GuildWarViews.SendBuilding(turn, request);
            return;
        }

        var map = GuildWar.Mode.Kept(turn.World).maps.Find(map => map.watchers.ContainsKey(turn.Player.Id));
        if (WarOrders.IsOwn(turn, map, request))
        {
            Order(turn, field => WarOrders.Obey(field, request));
        }
    }
}
