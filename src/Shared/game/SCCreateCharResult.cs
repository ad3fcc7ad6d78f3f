using Shared;

namespace velmorprotocol;

[Message(65)]
public sealed class SCCreateCharResult
{
    [Always(1)] public int prototype;
    [Always(2)] public int result;
}
