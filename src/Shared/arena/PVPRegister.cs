using Shared;

namespace velmorprotocol;

/// <summary>A troop registered for player-against-player battles.</summary>
[Message(135)]
public sealed class PVPRegister
{
    [Field(1)] public TroopAbstract? abs; // the troop's summary
    [Field(2)] public BattleTroop? troop; // the troop as the battle logic takes it
    [Field(3)] public List<int>? ex_params;
}
