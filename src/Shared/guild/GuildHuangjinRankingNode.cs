using Shared;

namespace velmorprotocol;

/// <summary>One guild in the yellow-battle guild ranking.</summary>
[Message(250)]
public sealed class GuildHuangjinRankingNode
{
    [Always(1)] public uint ranking;
    [Field(2)] public string? name; // guild name
    [Always(3)] public uint huangjin_member_count; // members of the guild who took part
    [Always(4)] public uint huangjin_total_killed; // enemies killed by the guild
}
