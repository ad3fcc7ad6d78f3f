using Shared;

namespace velmorprotocol;

[Message(170)]
public sealed class IdentifyInfo
{
    [Always(1)] public int iFlag;
    [Field(2)] public string? deviceMac; // device MAC address text
    [Field(3)] public string? deviceIfa; // device advertising identifier
}
