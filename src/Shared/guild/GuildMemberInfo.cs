using Shared;

namespace velmorprotocol;

/// <summary>One member.</summary>
[Message(212)]
public sealed class GuildMemberInfo
{
    [Always(1)] public uint uid;
    [Field(2)] public string? name;
    [Always(3)] public uint guild_id;
    [Always(4)] public uint level;
    [Always(5)] public uint fighting; // player power
    [Field(6)] public string? visiting_list; // server-side record of the players this member visited
    [Field(7)] public string? visited_list; // server-side record of the players who visited this member
    [Always(8)] public ulong total_contribution; // contribution earned in total
    [Always(9)] public ulong cur_contribution; // contribution currently available
    [Always(10)] public uint title; // EGuildTitleType
    [Always(11)] public uint last_online_time; // last time online, server time in seconds
    [Always(12)] public uint last_donate_time; // donation time stamp, server time in seconds
    [Always(13)] public uint friend_warrior; // card id of the general the player shows
}
