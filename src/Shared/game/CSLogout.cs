using Shared;

namespace velmorprotocol;

/// <summary>Logging out of the game server.</summary>
[Message(7)]
public sealed class CSLogout
{
    [Always(1)] public int prototype;
    [Always(2)] public int sizetooshort; // 123456789 (0x75BCD15), a filler value
}
