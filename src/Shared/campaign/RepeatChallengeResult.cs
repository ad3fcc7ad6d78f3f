using Shared;

namespace velmorprotocol;

/// <summary>One challenge sweep.</summary>
[Message(270)]
public sealed class RepeatChallengeResult
{
    [Always(1)] public int iCardID; // card table id won
    [Always(2)] public bool bGetItem; // the challenge item dropped
    [Always(3)] public int iLevelId; // the level swept
    [Always(4)] public int iIndex; // the challenge index (the item's parameter)
}
