using Shared;

namespace velmorprotocol;

[Message(169)]
public sealed class ClientIdentifyInfo
{
    [Field(1)] public string? deviceMac; // device MAC address text
    [Field(2)] public string? deviceIfa; // device advertising identifier
}
