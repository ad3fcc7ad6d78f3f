using Shared;

namespace velmorprotocol;

[Message(51)]
public sealed class SCCardAdvSuccessResult
{
    [Always(1)] public int prototype;
    [Always(2)] public int advcardguid; // the advanced card
}
