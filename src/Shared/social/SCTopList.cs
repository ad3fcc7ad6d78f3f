using Shared;

namespace velmorprotocol;

[Message(38)]
public sealed class SCTopList
{
    [Field(1)] public int topCsvID; // ranking kind
    [Field(2)] public bool changed;
    [Field(3)] public int updateDate; // server time in seconds of the list's last update
    [Field(4)] public int nextResetDate; // server time in seconds of the kind's next reset
    [Field(5)] public List<SCTopItem>? topItems; // the entries, in the order the server ranks them
    [Field(6)] public long selfScore;
    [Field(7)] public int selfParam; // the player's own place in this ranking
}
