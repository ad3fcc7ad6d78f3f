using Shared;

namespace velmorprotocol;

/// <summary>A player as listed at a building or as the player's own entry.</summary>
[Message(277)]
public sealed class BuildingPlayerNode
{
    [Field(1)] public uint player_id;
    [Field(2)] public string? player_name;
    [Field(3)] public uint avatar_id; // avatar picture id
    [Field(4)] public uint guild_id;
    [Field(5)] public uint guild_title; // the player's post in the guild
    [Field(6)] public uint win_count; // wins in the war
    [Field(7)] public uint battle_count;
    [Field(8)] public uint tired_layer; // fatigue layers
    [Field(9)] public uint fighting; // the player's power
    [Field(10)] public uint buy_battle_count; // battles bought
    [Field(11)] public uint round_contribution; // contribution in the current round
    [Field(12)] public SelfAvatar? avatarInfo;
}
