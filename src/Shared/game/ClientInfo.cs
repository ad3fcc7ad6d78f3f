using Shared;

namespace velmorprotocol;

/// <summary>Sent once after login, when the first user data has arrived.</summary>
[Message(168)]
public sealed class ClientInfo
{
    [Field(1)] public string? deviceUniqueIdentifier; // the device's unique id as the engine reports it
    [Always(2)] public int iChannelType; // SDK channel type
    [Field(3)] public string? deviceModel;
    [Field(4)] public string? deviceName;
    [Field(5)] public string? operatingSystem; // operating system text
    [Always(6)] public int processorCount;
    [Field(7)] public string? processorType; // processor description
    [Always(8)] public int supportedRenderTargetCount; // render targets the graphics device supports
    [Always(9)] public int systemMemorySize; // system memory in megabytes
    [Field(10)] public string? sdkuid; // SDK user id, 'unknown' when empty
    [Field(11)] public string? sdkuname; // SDK user name, 'unknown' when empty
    [Field(12)] public string? sdkipv4; // SDK IPv4 address, '127.0.0.1' when empty
    [Field(13)] public string? network; // name of the device's current network reachability state
    [Field(14)] public string? QualityLevel; // the effect quality setting as decimal text
}
