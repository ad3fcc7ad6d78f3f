using Shared;

namespace velmorprotocol;

/// <summary>How far the main story, or one extra line, is finished.</summary>
[Message(45)]
public sealed class SCDataMyTasks
{
    [Always(1)] public int prototype;
    [Always(2)] public int finishedtaskid;
    [Field(3)] public int taskType;
}
