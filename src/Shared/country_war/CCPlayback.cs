using Shared;

namespace velmorprotocol;

/// <summary>The changes of city owners, oldest first.</summary>
[Message(395)]
public sealed class CCPlayback
{
    [Field(1)] public List<CCPlaybackItem>? playback;
}
