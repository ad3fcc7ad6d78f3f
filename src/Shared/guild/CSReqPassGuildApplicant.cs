using Shared;

namespace velmorprotocol;

[Message(227)]
public sealed class CSReqPassGuildApplicant
{
    [Always(1)] public uint applicant_uid; // player id of the accepted applicant
}
