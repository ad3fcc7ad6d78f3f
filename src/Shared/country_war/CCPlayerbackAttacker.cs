using Shared;

namespace velmorprotocol;

/// <summary>One attacker of a city in a replayed change.</summary>
[Message(393)]
public sealed class CCPlayerbackAttacker
{
    [Field(1)] public int attackerFaction;
    [Field(2)] public int attackerCity; // city the attack came from (the replay draws an arrow from it)
}
