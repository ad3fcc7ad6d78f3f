using Shared;

namespace velmorprotocol;

[Message(196)]
public sealed class SCYellowBattleNotices
{
    [Always(1)] public int nVersion;
    [Field(2)] public List<SCYellowBattleOneNotice>? kNotice;
}
