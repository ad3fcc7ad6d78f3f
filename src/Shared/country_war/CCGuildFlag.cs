using Shared;

namespace velmorprotocol;

/// <summary>One guild flag.</summary>
[Message(399)]
public sealed class CCGuildFlag
{
    [Field(1)] public int guildId;
    [Field(2)] public int serverId; // the guild's server (its name is shown)
    [Field(3)] public int cityId;
    [Field(5)] public int flagParam1;
    [Field(6)] public int flagParam2;
    [Field(7)] public string? creatorName; // name of the player who raised the flag
    [Field(8)] public string? guildName;
    [Field(9)] public string? readyTime; // ready time, as text shown unchanged
}
