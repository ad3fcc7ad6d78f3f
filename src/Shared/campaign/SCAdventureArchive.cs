using Shared;

namespace velmorprotocol;

/// <summary>The adventures done so far, and those that wait for their time.</summary>
[Message(78)]
public sealed class SCAdventureArchive
{
    [Always(1)] public int prototype;
    [Field(2)] public byte[]? arrCardAdventureFlag; // one bit for each card table id
    [Always(3)] public int nTopTaskAdventure; // story ids up to this one are done
    [Always(4)] public int nTopForceAdventure; // trigger values up to this one are done
    [Always(5)] public int nTimeAdventureCount;
    [Field(6)] public List<SCOneTimeAdventure>? kSCOneTimeAdventure;

    [Message(79)]
    public sealed class SCOneTimeAdventure
    {
        [Always(1)] public int nAdventureID;
        [Always(2)] public ulong nInterval; // seconds from the arrival of the archive
    }
}
