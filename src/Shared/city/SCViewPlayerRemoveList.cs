using Shared;

namespace velmorprotocol;

/// <summary>Players who left the view.</summary>
[Message(10)]
public sealed class SCViewPlayerRemoveList
{
    [Field(1)] public List<int>? playerid; // ids of the players who left
}
