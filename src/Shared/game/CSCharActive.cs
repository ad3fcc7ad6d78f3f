using Shared;

namespace velmorprotocol;

/// <summary>Reported after a successful creation.</summary>
[Message(201)]
public sealed class CSCharActive
{
    [Field(1)] public string? strSdkUid; // SDK user id, 'unknown' when empty
    [Always(2)] public uint iPlayerId;
    [Field(3)] public string? strSdkIpv4; // SDK IPv4 address, '127.0.0.1' when empty
    [Field(4)] public string? strSdkUname; // SDK user name, 'unknown' when empty
    [Field(5)] public string? strIsNew; // the SDK's new-user flag text, 'unknown' when empty
}
