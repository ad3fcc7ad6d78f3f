using Shared;

namespace velmorprotocol;

/// <summary>The state of the top arena.</summary>
[Message(469)]
public sealed class SCTopArena
{
    [Field(1)] public int iOpType; // the ETopArenaOp operation this state answers
    [Field(2)] public bool bFirstReward; // first-reward flag
    [Field(3)] public int iBattleCount;
    [Field(4)] public int iActiveReward; // the day's open chests as bits
    [Field(5)] public int iRiseReward; // claimed level rewards as bits
    [Field(6)] public bool bIsNewSeason; // a new season has begun (GetIsNewSeason)
    [Field(7)] public int iContinueWin; // consecutive wins
    [Field(8)] public int iSeasonId; // current season
    [Field(9)] public uint uiSeasonEndTime; // end of the season, seconds since 1970-01-01 on the server clock
    [Field(10)] public int iBattleChance;
    [Field(11)] public int iErrorCode; // result code of the operation
    [Field(12)] public BattleAbstract? kBattleAbstract; // summary of a battle
    [Field(13)] public int iMyScore;
    [Field(14)] public int iMaxScore; // the player's highest score
    [Field(15)] public List<TopArenaRecord>? kTopArenaRecord;
    [Field(16)] public int iDailyWin; // wins of the day
    [Field(17)] public SelfAvatar? avatarInfo;
    [Field(18)] public int iTargetScore;
    [Field(19)] public int iChanceBuyCount; // battle chances bought so far
    [Field(20)] public int iInitScore; // initial score
    [Field(21)] public List<int>? iStageRewardLevels; // nLevel values of the advance rewards already claimed
    [Field(22)] public int iHistoryMaxScore; // the player's highest score in the player's history
}
