/*
 * Reports how an operation stands through its status and three counts, matched to it by operation
 * and client id.
 */
using Shared;

namespace velmorprotocol;

[Message(180)]
public sealed class GMDealResult
{
    [Always(1)] public int nOperationID;
    [Always(2)] public int nClientID;
    [Always(3)] public int nStatus;
    [Field(4)] public int nTotal;
    [Field(5)] public int nLeft;
    [Field(6)] public int nFailed;
}
