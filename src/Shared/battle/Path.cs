/*
 * Carries one route as a list of points, which may be null.
 */
using Shared;

namespace velmorprotocol;

[Message(113)]
public sealed class Path
{
    [Field(1)] public List<point2>? points;
}
