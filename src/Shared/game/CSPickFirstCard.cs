using Shared;

namespace velmorprotocol;

[Message(66)]
public sealed class CSPickFirstCard
{
    [Always(1)] public int prototype;
    [Always(2)] public int cardcsvid; // table id of the chosen first card
}
