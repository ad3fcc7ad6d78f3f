/*
 * Bundles several Path messages into one; the list may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(114)]
public sealed class PathList
{
    [Field(1)] public List<Path>? pathList;
}
