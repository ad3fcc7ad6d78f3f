using Shared;

namespace velmorprotocol;

[Message(237)]
public sealed class SCReqGuildNews
{
    [Field(1)] public List<GuildNewsInfo>? news; // guild news
}
