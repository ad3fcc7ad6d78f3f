using Shared;
using velmorprotocol;

namespace Server;

/// <summary>How the map of a guild war looks: as a whole, and one building of it.</summary>
internal static class GuildWarViews
{
    public static void SendInfo(WarField field, GuildSeason season)
    {
        var turn = field.Turn;
        var shown = field.ShowMap();
        shown.season_info = GuildWar.Mode.Stage(turn);
        shown.player_info = field.Map.Find(turn.Player.Id) is { } own ? Describe(field, own) : null;
        shown.pair_info = Pair(field, season);
        turn.Send(ProtocolType.SC_GUILD_WAR_INFO, shown);
        field.Voice.SendScore(field);
    }

    public static void SendBuilding(Turn turn, CSReqGuildWarAct request)
    {
        var season = GuildWar.Mode.Advance(turn).state;
        Refusal.Unless(request.building_id is > 0 and <= WarRoads.Buildings, Refusal.Malformed);

        // The first look, right after the map has opened, names no guild.
        var map = season.maps.Find(map => map.watchers.ContainsKey(turn.Player.Id))
            ?? throw new Refusal("UI_GuildWar_WatchNotStart");
        var field = new WarField(turn, map, GuildVoice.Instance);
        var building = field.Seen((int)request.building_id);
        field.Hear(turn.Player);
        field.See(turn.Player);
        map.views.Remove(turn.Player.Id);
        field.Tell();
        map.views[turn.Player.Id] = building;
        SendBuilding(field, building);
    }

    public static void SendBuilding(WarField field, int building)
    {
        var shown = field.ShowBuilding(building);
        shown.pair_info = Pair(field, GuildWar.Mode.Kept(field.Turn.World));
        shown.all_players = field.PeopleAt(building).ConvertAll(fighter => Describe(field, fighter));
        field.Turn.Send(ProtocolType.SC_VIEW_BUILDING, shown);
    }

    private static GuildWarPairNode Pair(WarField field, GuildSeason season)
    {
        var pair = season.rounds[^1].Find(pair => pair.Has(field.Red.id))!;
        var shown = GuildWarLists.Show(season, pair.SeenBy(field.Red.id));
        (shown.battle_score_a, shown.battle_score_b) = ((uint)field.ScoreOf(field.Red), (uint)field.ScoreOf(field.Blue));

        // As many as have come, since only they are seen on the map.
        (shown.guild_info_a!.mem_count, shown.guild_info_b!.mem_count) = (Count(field.Red), Count(field.Blue));
        return shown;

        uint Count(WarSide side) => (uint)field.Map.fighters.Count(fighter => field.Map.sides[fighter.side] == side);
    }

    private static BuildingPlayerNode Describe(WarField field, WarFighter fighter)
    {
        var player = field.Turn.World.Players.Find(fighter.id)!;
        return new BuildingPlayerNode
        {
            player_id = (uint)fighter.id,
            player_name = player.Face.playername,
            avatar_id = (uint)player.Face.avatarmodel,
            guild_id = (uint)field.Map.sides[fighter.side].id,
            guild_title = (uint)field.Voice.PostOf(field.Turn, field.Map, player),
            win_count = (uint)fighter.wins,
            battle_count = (uint)fighter.used,
            tired_layer = (uint)fighter.fatigue,
            fighting = (uint)fighter.power,
            buy_battle_count = (uint)fighter.bought,
            round_contribution = (uint)fighter.earned,
            avatarInfo = player.Face.avatarInfo,
        };
    }
}
