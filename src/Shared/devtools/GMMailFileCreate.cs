/*
 * Names a mail file under the operation and client ids that GMMailFileData and GMMailFileEnd also
 * carry.
 */
using Shared;

namespace velmorprotocol;

[Message(177)]
public sealed class GMMailFileCreate
{
    [Always(1)] public int nOperationID;
    [Always(2)] public int nClientID;
    [Field(3)] public string? strFileName;
}
