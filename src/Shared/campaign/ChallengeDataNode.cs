using Shared;

namespace velmorprotocol;

[Message(95)]
public sealed class ChallengeDataNode
{
    [Always(1)] public int iIndex;
    [Always(2)] public int iValue;
}
