using Shared;

namespace velmorprotocol;

[Message(73)]
public sealed class CSDailyFreeDiamond
{
    [Always(1)] public int prototype;
}
