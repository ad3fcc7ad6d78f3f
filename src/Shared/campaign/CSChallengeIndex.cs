/*
 * Carries one challenge index and, unlike CSFinishGuide, no prototype field.
 */
using Shared;

namespace velmorprotocol;

[Message(97)]
public sealed class CSChallengeIndex
{
    [Always(1)] public int nChallengeIndex;
}
