using Shared;

namespace velmorprotocol;

[Message(209)]
public sealed class RepeatBattleResultList
{
    [Field(1)] public List<RepeatBattleResult>? kResult;
}
