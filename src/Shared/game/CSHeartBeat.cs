/*
 * Carries a heartbeat as a number and a free text that can be null.
 */
using Shared;

namespace velmorprotocol;

[Message(43)]
public sealed class CSHeartBeat
{
    [Always(1)] public int prototype;
    [Field(2)] public string? somewords; // free text
}
