using Shared;

namespace velmorprotocol;

/// <summary>The resource task that a plunder target is running.</summary>
[Message(101)]
public sealed class SCPvpPlunderInfo
{
    [Field(1)] public int csvTaskId; // task table id
    [Field(2)] public int maxLevel; // highest reward level the task reaches
}
