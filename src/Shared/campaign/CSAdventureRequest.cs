using Shared;

namespace velmorprotocol;

[Message(74)]
public sealed class CSAdventureRequest
{
    [Always(1)] public int prototype;
    [Always(2)] public int nAdventureID; // the requested adventure (row id of CSVAdventure)
}
