using Shared;

namespace velmorprotocol;

/// <summary>The player's last fights in the arena, or the one of them that he wants to watch.</summary>
[Message]
public sealed class SCArenaBattleRecord
{
    [Field(1)] public List<BattleAbstract>? fights; // oldest first
    [Field(2)] public BattleData? battle;
}
