using Shared;

namespace velmorprotocol;

[Message(236)]
public sealed class SCReqGuildApplicants
{
    [Field(1)] public List<GuildApplicantInfo>? applicants; // pending applicants
}
