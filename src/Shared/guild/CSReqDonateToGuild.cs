using Shared;

namespace velmorprotocol;

[Message(221)]
public sealed class CSReqDonateToGuild
{
    [Always(1)] public uint donate_id; // row id of the guild donation table (1 to 3)
}
