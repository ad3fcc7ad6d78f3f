using Shared;

namespace velmorprotocol;

[Message(271)]
public sealed class RepeatChallengeResultList
{
    [Field(1)] public List<RepeatChallengeResult>? kResult;
}
