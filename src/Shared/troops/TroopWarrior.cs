using Shared;

namespace velmorprotocol;

/// <summary>One warrior of a saved battle troop.</summary>
[Message(430)]
public sealed class TroopWarrior
{
    [Field(1)] public int nCsvId; // card table id of the warrior's commander
    [Field(2)] public float fStartPosX; // start position, first coordinate
    [Field(3)] public float fStartPosY; // start position, second coordinate
    [Field(4)] public int nSkillPriority;
    [Field(5)] public int nZhanfa; // tactic id
}
