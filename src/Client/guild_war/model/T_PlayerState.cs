using velmorprotocol;

namespace Client;

/// <summary>Where a player is and what he does, in words that both wars share.</summary>
public class T_PlayerState
{
    public uint player_id;
    public uint from_building_id;
    public uint to_building_id;
    public uint state;

    /// <summary>When the state ends, in the server's seconds.</summary>
    public uint state_left_time;

    public uint guild_id;
    public uint target_id;
    public uint tired_layer;
    public List<uint> path_nodes;
    public string? player_name;
    public uint battle_count;
    public uint buy_battle_count;
    public uint fighting;
    public uint round_contribution;
    public uint buff_id;
    public uint title_id;

    public T_PlayerState(GuildWarPlayerState state)
    {
        (player_id, player_name, guild_id, fighting) = (state.player_id, state.player_name, state.guild_id, state.fighting);
        (from_building_id, to_building_id, path_nodes) =
            (state.from_building_id, state.to_building_id, [.. state.path_nodes ?? []]);
        (this.state, state_left_time, target_id, tired_layer) =
            (state.state, state.state_left_time, state.target_id, state.tired_layer);
        (battle_count, buy_battle_count, round_contribution) =
            (state.battle_count, state.buy_battle_count, state.round_contribution);
        (buff_id, title_id) = (state.buff_id, state.title_id);
    }

    public T_PlayerState(GlobalWarPlayerState state)
    {
        (player_id, player_name, guild_id, fighting) = (state.player_id, state.player_name, state.room_id, state.fighting);
        (from_building_id, to_building_id, path_nodes) =
            (state.from_building_id, state.to_building_id, [.. state.path_nodes ?? []]);
        (this.state, state_left_time, target_id, tired_layer) =
            (state.state, state.state_left_time, state.target_id, state.tired_layer);
        (battle_count, buy_battle_count, round_contribution) =
            (state.battle_count, state.buy_battle_count, state.round_contribution);
        (buff_id, title_id) = (state.buff_id, state.title_id);
    }
}
