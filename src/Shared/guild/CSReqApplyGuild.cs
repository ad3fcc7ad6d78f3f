using Shared;

namespace velmorprotocol;

[Message(217)]
public sealed class CSReqApplyGuild
{
    [Always(1)] public uint guild_id;
    [Always(2)] public uint op_type; // 0 apply, 1 withdraw the application
}
