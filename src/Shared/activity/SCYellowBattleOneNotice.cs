using Shared;

namespace velmorprotocol;

[Message(195)]
public sealed class SCYellowBattleOneNotice
{
    [Always(1)] public int nZhanli; // the key of the notice template
    [Field(2)] public string? sName;
}
