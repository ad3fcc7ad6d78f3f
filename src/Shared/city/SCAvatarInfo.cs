using Shared;

namespace velmorprotocol;

/// <summary>The player's avatar collection.</summary>
[Message(463)]
public sealed class SCAvatarInfo
{
    [Field(1)] public byte[]? arrAvatarIcon; // bit set of the collected icons
    [Field(2)] public byte[]? arrAvatarFrame; // bit set of the collected frames, same layout
    [Field(3)] public List<int>? arrExpiredTime; // for each icon or frame that expires: its CSVAvatar id, then the server time
}
