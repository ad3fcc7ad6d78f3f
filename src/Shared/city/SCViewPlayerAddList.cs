using Shared;

namespace velmorprotocol;

/// <summary>Players who came into view.</summary>
[Message(14)]
public sealed class SCViewPlayerAddList
{
    [Field(1)] public List<RemotePlayerInfo>? changedlist; // one entry per player
}
