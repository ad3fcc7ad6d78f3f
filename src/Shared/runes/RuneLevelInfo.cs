using Shared;

namespace velmorprotocol;

/// <summary>The state of one dungeon mode.</summary>
[Message(166)]
public sealed class RuneLevelInfo
{
    [Field(1)] public int iCurLevel; // index (from 0) of the level the player fights next
    [Field(2)] public int iMaxLevel; // the highest level index reached in the mode
    [Field(3)] public int iResetCount; // resets used
    [Field(4)] public int iFailCount; // failures used
    [Field(5)] public int iSeasonEndTime; // end time of the current season (a server time value)
    [Field(6)] public int iDirectlyPassCount; // directly-pass uses left
    [Field(7)] public int iType; // the mode this state belongs to
    [Field(8)] public uint iRewardBox; // bit mask of claimed medal boxes
    [Field(9)] public uint iScore;
}
