using Shared;

namespace velmorprotocol;

[Message(46)]
public sealed class CSSoldireTechUpgrade
{
    [Always(1)] public int prototype;
    [Always(2)] public int militype; // military type 0..2
    [Always(3)] public int itemindex; // tech index 0..3 to raise that tech by one level
}
