/*
 * Ends a mail file with a pack count, under the same two ids as GMMailFileCreate.
 */
using Shared;

namespace velmorprotocol;

[Message(179)]
public sealed class GMMailFileEnd
{
    [Always(1)] public int nOperationID;
    [Always(2)] public int nClientID;
    [Always(3)] public int nPackCount;
}
