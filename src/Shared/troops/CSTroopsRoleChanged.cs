using Shared;

namespace velmorprotocol;

[Message(42)]
public sealed class CSTroopsRoleChanged
{
    [Always(1)] public int prototype;
    [Always(2)] public int roletype; // the role, an ETroopRoles value
    [Always(3)] public int troopindex; // troop position 0..4
    [Always(4)] public int newroleindex; // guid of the card that takes the role, 0 to empty it
    [Field(5)] public int index;
}
