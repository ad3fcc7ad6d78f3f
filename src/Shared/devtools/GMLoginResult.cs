/*
 * Answers a tool user's login with a result code, a signature with integers beside it, and the
 * permissions as a list of texts.
 */
using Shared;

namespace velmorprotocol;

[Message(173)]
public sealed class GMLoginResult
{
    [Always(1)] public int result;
    [Always(2)] public int dsignature;
    [Field(3)] public string? signature;
    [Always(4)] public int charSetCount;
    [Field(5)] public List<int>? isignatureIndex;
    [Field(6)] public List<string>? permission;
}
