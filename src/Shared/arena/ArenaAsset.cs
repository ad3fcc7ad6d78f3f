using Shared;

namespace velmorprotocol;

/// <summary>The player's arena state.</summary>
[Message(161)]
public sealed class ArenaAsset
{
    [Always(1)] public int iBattleCount; // stored battle chances (resource type RT_ArenaCount)
    [Always(2)] public int iArenaLevel; // current arena level (CSVArenaLevel id)
    [Always(3)] public int iArenaPoint;
    [Always(4)] public int iAdvancedBattleCount; // battles fought in the current promotion series
    [Always(5)] public int iAdvancedBattleWinCount; // results of that series as a bit mask
    [Field(6)] public ulong uiSeasonEndTime; // end of the season, server seconds
    [Always(7)] public int iCurSeasonID; // running season, 0 when none
    [Field(8)] public int iPersonPoint;
    [Field(9)] public int iChestInfo;
    [Field(10)] public int iRefreshCount;
    [Field(11)] public ulong uiRecoverStartTime;
    [Field(12)] public List<ArenaTarget>? ArenaTargets; // opponents on offer
    [Field(13)] public ulong iBattleCountLastRefreshTime; // server time from which the next battle chance is counted
    [Field(14)] public int iBuyBattleCount; // chance purchases made
}
