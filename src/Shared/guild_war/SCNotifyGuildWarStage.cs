using Shared;

namespace velmorprotocol;

/// <summary>The season, round and stage after a change.</summary>
[Message(315)]
public sealed class SCNotifyGuildWarStage
{
    [Field(1)] public GuildWarGlobalInfo? season_info; // season, round and stage
}
