using Shared;

namespace velmorprotocol;

[Message(214)]
public sealed class SCGuildList
{
    [Field(1)] public List<GuildDetailInfo>? guild_infos; // guilds of the list
    [Field(2)] public List<uint>? applied_guilds; // ids of the guilds the player has applied to
}
