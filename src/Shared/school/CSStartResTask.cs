using Shared;

namespace velmorprotocol;

/// <summary>Start a task with chosen cards.</summary>
[Message(85)]
public sealed class CSStartResTask
{
    [Field(1)] public int iTaskId; // task instance id
    [Field(2)] public List<int>? arrCardGuid; // guids of the cards sent, in the order the player placed them
}
