using Shared;

namespace velmorprotocol;

/// <summary>One city of the country-war map.</summary>
[Message(397)]
public sealed class CCCity
{
    [Field(1)] public int csvID; // city id (row of the country-war city table)
    [Field(2)] public int chengfang; // current city defence
    [Field(3)] public int faction; // owning faction
    [Field(4)] public int totalZhanli; // total combat power of the players in the city
    [Field(5)] public int playerCnt; // number of players in the city
    [Field(6)] public int tuzhu;
    [Field(7)] public int shanzei; // robbers at the city
    [Field(12)] public List<int>? lastBattleInfo; // last battle per faction, in groups of five
    [Field(13)] public int nextAttckTime; // robbers' next attack
    [Field(14)] public int chengfangPend; // city defence still being added (shown beside the defence)
    [Field(15)] public int chengshiExp;
    [Field(16)] public int gatherEndTime; // server time until which robbers gather at the city
    [Field(17)] public int szPlayerBingli; // troop strength of the robber players at the city
    [Field(18)] public int szAttackEndTime; // server time at which the robbers' attack ends
}
