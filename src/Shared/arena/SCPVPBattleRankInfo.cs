using Shared;

namespace velmorprotocol;

[Message(99)]
public sealed class SCPVPBattleRankInfo
{
    [Always(1)] public int prototype;
    [Always(2)] public int battlerankvalue;
    [Always(3)] public int battlecountmax;
    [Always(4)] public int battlecount;
    [Always(5)] public long lastreqpvpbattletime;
}
