using Shared;

namespace velmorprotocol;

[Message(427)]
public sealed class PlayerReturnItem
{
    [Field(1)] public int csvID; // id of the quest's CSVPlayerReturnQuest row
    [Field(2)] public int count; // progress so far
    [Field(3)] public bool rewarded; // true once the reward has been claimed
}
