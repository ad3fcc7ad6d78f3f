using Shared;

namespace velmorprotocol;

/// <summary>Which avatar notices are pending.</summary>
[Message(464)]
public sealed class SCAvatarHint
{
    [Field(1)] public bool bNewAvatarIcon; // a new icon was gained
    [Field(2)] public bool bNewAvatarFrame; // a new frame was gained
}
