using Shared;

namespace velmorprotocol;

[Message(76)]
public sealed class SCTimeAdventureInit
{
    [Always(1)] public int prototype;
    [Field(2)] public List<OneTimeAdventure>? kOneTimeAdventureList;

    [Message(77)]
    public sealed class OneTimeAdventure
    {
        [Always(1)] public int nAdventureID;
        [Always(2)] public ulong nInterval;
    }
}
