using Shared;

namespace velmorprotocol;

/// <summary>A player of the war.</summary>
[Message(346)]
public sealed class GlobalWarBuildingPlayerNode
{
    [Field(1)] public uint player_id;
    [Field(2)] public string? player_name;
    [Field(3)] public uint avatar_id;
    [Field(4)] public uint server_id;
    [Field(5)] public uint room_id;
    [Field(6)] public uint room_title;
    [Field(7)] public uint win_count; // battles won
    [Field(8)] public uint battle_count; // battles fought
    [Field(9)] public uint tired_layer; // fatigue layers
    [Field(10)] public uint fighting; // player power
    [Field(11)] public uint buy_battle_count; // battles bought
    [Field(12)] public uint round_contribution; // contribution in the current round
    [Field(13)] public SelfAvatar? avatarInfo; // avatar icon, icon type and frame
}
