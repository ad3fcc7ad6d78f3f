using velmorprotocol;

namespace Client;

// What the server says about buildings, in words that both wars share: a room counts as a guild.

public class T_BuildingStateNode
{
    public uint building_id;
    public uint building_state;
    public uint building_state_left_time;
    public uint t_id_a;
    public uint player_count_a;
    public uint t_id_b;
    public uint player_count_b;
    public uint owner_t_id;
    public T_BuildingConquereState conquere_info;
    public uint lastChangeTime;

    public T_BuildingStateNode(BuildingStateNode node)
    {
        (building_id, building_state, building_state_left_time) =
            (node.building_id, node.building_state, node.building_state_left_time);
        (t_id_a, player_count_a, t_id_b, player_count_b) =
            (node.guild_id_a, node.player_count_a, node.guild_id_b, node.player_count_b);
        (owner_t_id, conquere_info, lastChangeTime) = (node.owner_guild_id, new(node.conquere_info), node.occupytime);
    }

    public T_BuildingStateNode(GlobalWarBuildingStateNode node)
    {
        (building_id, building_state, building_state_left_time) =
            (node.building_id, node.building_state, node.building_state_left_time);
        (t_id_a, player_count_a, t_id_b, player_count_b) =
            (node.room_id_a, node.player_count_a, node.room_id_b, node.player_count_b);
        (owner_t_id, conquere_info, lastChangeTime) = (node.owner_room_id, new(node.conquere_info), node.occupytime);
    }
}

/// <summary>A conquest under way; one that the server doesn't describe is assumed to be as it stands here.</summary>
public class T_BuildingConquereState
{
    public uint building_id = 1;
    public uint conquere_player_count = 2;
    public uint left_length = 3;
    public uint speed = 4;
    public uint total_length = 5;

    public T_BuildingConquereState(BuildingConquereState? state)
    {
        if (state is not null)
        {
            (building_id, conquere_player_count) = (state.building_id, state.conquere_player_count);
            (left_length, speed, total_length) = (state.left_length, state.speed, state.total_length);
        }
    }

    public T_BuildingConquereState(GlobalWarBuildingConquereState? state)
    {
        if (state is not null)
        {
            (building_id, conquere_player_count) = (state.building_id, state.conquere_player_count);
            (left_length, speed, total_length) = (state.left_length, state.speed, state.total_length);
        }
    }
}

public class T_BuildingPlayerNode
{
    public uint player_id;
    public string? player_name;

    /// <summary>0 in the guild war.</summary>
    public uint server_id;

    public uint avatar_id;
    public uint guild_id;
    public uint guild_title;
    public uint win_count;
    public uint battle_count;
    public uint tired_layer;
    public uint fighting;
    public uint buy_battle_count;
    public uint round_contribution;
    public SelfAvatar? avatar_info;

    public T_BuildingPlayerNode(BuildingPlayerNode node)
    {
        (player_id, player_name, avatar_id, avatar_info) = (node.player_id, node.player_name, node.avatar_id, node.avatarInfo);
        (guild_id, guild_title) = (node.guild_id, node.guild_title);
        (win_count, battle_count, buy_battle_count) = (node.win_count, node.battle_count, node.buy_battle_count);
        (tired_layer, fighting, round_contribution) = (node.tired_layer, node.fighting, node.round_contribution);
    }

    public T_BuildingPlayerNode(GlobalWarBuildingPlayerNode node)
    {
        (player_id, player_name, avatar_id, avatar_info) = (node.player_id, node.player_name, node.avatar_id, node.avatarInfo);
        (server_id, guild_id, guild_title) = (node.server_id, node.room_id, node.room_title);
        (win_count, battle_count, buy_battle_count) = (node.win_count, node.battle_count, node.buy_battle_count);
        (tired_layer, fighting, round_contribution) = (node.tired_layer, node.fighting, node.round_contribution);
    }
}

public class T_BuildingBattlePairNode
{
    public uint player_id_A;
    public uint player_id_B;

    /// <summary>0 while they fight.</summary>
    public uint winner_id;

    public uint left_time;
    public string? battle_id;

    public T_BuildingBattlePairNode(BuildingBattlePairNode pair) =>
        (player_id_A, player_id_B, winner_id, left_time, battle_id) =
            (pair.player_id_A, pair.player_id_B, pair.winner_id, pair.left_time, pair.battle_id);

    public T_BuildingBattlePairNode(GlobalWarBuildingBattlePairNode pair) =>
        (player_id_A, player_id_B, winner_id, left_time, battle_id) =
            (pair.player_id_A, pair.player_id_B, pair.winner_id, pair.left_time, pair.battle_id);
}

/// <summary>The answer to a look at a building.</summary>
public class T_SCViewBuilding
{
    public T_PairNode? pair_info;
    public T_BuildingStateNode? building_state;
    public List<T_BuildingPlayerNode> all_players;
    public List<T_BuildingBattlePairNode> battle_pairs;

    public T_SCViewBuilding(SCViewBuilding view)
    {
        pair_info = view.pair_info is { } pair ? new(pair) : null;
        building_state = view.building_state is { } state ? new(state) : null;
        all_players = [.. (view.all_players ?? []).Select(static player => new T_BuildingPlayerNode(player))];
        battle_pairs = [.. (view.battle_pairs ?? []).Select(static fight => new T_BuildingBattlePairNode(fight))];
    }

    public T_SCViewBuilding(SCGlobalWarViewBuilding view)
    {
        pair_info = view.pair_info is { } pair ? new(pair) : null;
        building_state = view.building_state is { } state ? new(state) : null;
        all_players = [.. (view.all_players ?? []).Select(static player => new T_BuildingPlayerNode(player))];
        battle_pairs = [.. (view.battle_pairs ?? []).Select(static fight => new T_BuildingBattlePairNode(fight))];
    }
}
