using Shared;

namespace velmorprotocol;

[Message(215)]
public sealed class CSReqCreateGuild
{
    [Field(1)] public string? guild_name; // name of the new guild
    [Always(2)] public uint pay_id; // how the founding cost is paid
}
