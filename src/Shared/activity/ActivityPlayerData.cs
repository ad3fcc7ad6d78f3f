using Shared;

namespace velmorprotocol;

[Message(142)]
public sealed class ActivityPlayerData
{
    [Always(1)] public int iID; // activity id
    [Always(2)] public long iStartTime; // start of the player's record
    [Field(3)] public List<int>? iParam;
}
