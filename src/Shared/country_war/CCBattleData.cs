using Shared;

namespace velmorprotocol;

/// <summary>One siege battle, from the attackers (from...) against the defenders (tar...).</summary>
[Message(407)]
public sealed class CCBattleData
{
    [Field(1)] public int fromFaction; // attacking faction
    [Field(2)] public int fromTeam;
    [Field(3)] public int fromZhenxing;
    [Field(4)] public List<CCBattleCreature>? fromCreatures; // attacking fighters, in the order the battle places them
    [Field(5)] public int tarFaction; // defending faction
    [Field(6)] public int tarTeam;
    [Field(7)] public int tarZhenxing;
    [Field(8)] public List<CCBattleCreature>? tarCreatures; // defending fighters
    [Field(9)] public int tarYuanjunCnt; // number of reinforcements at the end of tarCreatures
    [Field(10)] public int tarCityId; // the besieged city
    [Field(11)] public int chengfang; // the city's defence at the start, used as the wall's troop strength
    [Field(12)] public bool tarAnyMore;
    [Field(13)] public List<int>? qixieEnhance;
    [Field(14)] public bool zhangongdouble; // merit counts double in this battle
    [Field(15)] public int damageThreshold; // damage threshold of the merit computation
    [Field(16)] public float damageReduceRate; // damage reduction rate of the merit computation
    [Field(17)] public float tagedCityAddRate; // rate for a city marked by the officers
    [Field(18)] public double zhangongReduceRate;
}
