/*
 * Carries a task type and an enter flag with a GameEvent list that may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(495)]
public sealed class ActiveTaskData
{
    [Always(1)] public int nTaskType;
    [Field(2)] public bool bEnter;
    [Field(3)] public List<GameEvent>? gBasicData;
}
