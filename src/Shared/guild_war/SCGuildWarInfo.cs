using Shared;

namespace velmorprotocol;

[Message(292)]
public sealed class SCGuildWarInfo
{
    [Field(1)] public GuildWarGlobalInfo? season_info; // season, round and stage
    [Field(2)] public BuildingPlayerNode? player_info; // the player's own entry
    [Field(3)] public GuildWarPairNode? pair_info; // the pairing that this war belongs to
    [Field(4)] public List<BuildingStateNode>? building_states; // state of every building
    [Field(5)] public uint cur_building_id;
    [Field(6)] public List<GuildWarPlayerState>? player_states; // state of every player in the war
    [Field(7)] public uint guild_title; // the player's post in the guild
    [Field(8)] public GuildWarPlayerState? self_state; // the player's own state
    [Field(9)] public GuildWarMasterCmdNode? cmd; // the leader's last command
}
