using Shared;

namespace velmorprotocol;

/// <summary>One resource task of the player.</summary>
[Message(84)]
public sealed class ResTask
{
    [Always(1)] public int iTaskId; // task instance id
    [Field(2)] public int iCsvTaskId; // row id in the task table CSVResProductTask
    [Always(3)] public long iStartTime; // server time in seconds when the task was started
    [Field(4)] public List<ResTaskCard>? arrResCard; // cards sent on the task
    [Field(5)] public List<int>? iPlunderedLevel; // reward levels (1 to 5) of this task that other players plundered
    [Field(6)] public List<int>? iCondId; // condition ids
}
