using Shared;

namespace velmorprotocol;

/// <summary>Resetting the tech power.</summary>
[Message(25)]
public sealed class CSTechClean
{
    [Always(1)] public int nType;
}
