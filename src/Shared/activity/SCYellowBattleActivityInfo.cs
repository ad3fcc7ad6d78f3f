using Shared;

namespace velmorprotocol;

[Message(193)]
public sealed class SCYellowBattleActivityInfo
{
    [Always(1)] public int nVersion; // version of the activity data
    [Always(2)] public long nZhanli; // the enemy's remaining combat power
    [Field(3)] public List<SCYellowBattlePlayerRecord>? playerRecord; // player ranking
}
