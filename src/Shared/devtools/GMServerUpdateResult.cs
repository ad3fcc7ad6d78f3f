/*
 * Carries integer and text parameters to one destination client in two separate lists, either of
 * which can be null.
 */
using Shared;

namespace velmorprotocol;

[Message(175)]
public sealed class GMServerUpdateResult
{
    [Always(1)] public int destClient;
    [Field(2)] public List<int>? intparam;
    [Field(3)] public List<string>? strparam;
}
