using Shared;

namespace velmorprotocol;

/// <summary>A story save-point is finished.</summary>
[Message(44)]
public sealed class CSTaskFinished
{
    [Always(1)] public int prototype;
    [Always(2)] public int storyid;
}
