/*
 * Carries text of a mail file, tied to its GMMailFileCreate by the same two ids.
 */
using Shared;

namespace velmorprotocol;

[Message(178)]
public sealed class GMMailFileData
{
    [Always(1)] public int nOperationID;
    [Always(2)] public int nClientID;
    [Field(3)] public string? strContent;
}
