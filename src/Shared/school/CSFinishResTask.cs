using Shared;

namespace velmorprotocol;

/// <summary>Claims a finished task.</summary>
[Message(86)]
public sealed class CSFinishResTask
{
    [Field(1)] public int iTaskId;
}
