using Shared;

namespace velmorprotocol;

/// <summary>Per-map counter.</summary>
[Message(255)]
public sealed class AccreditMapNode
{
    [Always(1)] public uint map_id;
    [Always(2)] public uint event_count;
}
