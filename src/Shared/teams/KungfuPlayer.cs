using Shared;

namespace velmorprotocol;

/// <summary>One player's kungfu record.</summary>
[Message(448)]
public sealed class KungfuPlayer
{
    [Field(1)] public int iZhanli; // combat power
    [Field(2)] public int iTotalWin;
    [Field(3)] public int iTotalFail; // total failures
    [Field(4)] public string? strName;
    [Field(5)] public int iPlayerId;
    [Field(6)] public int iAvatarID;
    [Field(7)] public int iRegionId;
    [Field(8)] public int iCliServerid;
    [Field(10)] public List<int>? kCurrentFail; // the results of the current run, one entry per battle
    [Field(11)] public int iState; // the player's state in the mode
    [Field(12)] public int iServerId;
    [Field(13)] public List<int>? kPickedCards; // cards picked for the troop plan
    [Field(14)] public List<int>? kPickedWeapons; // weapons picked for the troop plan
    [Field(15)] public List<SimpleTroop>? kTroopPlan;
    [Field(16)] public int iSeasonId; // the current season
    [Field(17)] public int iChallCount; // challenges used
    [Field(18)] public int iVip;
    [Field(19)] public List<int>? kWarriorCardToChoose; // warrior cards offered for picking
    [Field(20)] public List<int>? kWeaponCardToChoose; // weapon cards offered for picking
    [Field(21)] public List<int>? kWarriorCardToLook; // warrior cards shown for viewing
    [Field(22)] public bool bRewarded; // the reward of the current run has been taken
    [Field(23)] public uint iPlayerStateEndTime; // end time of iState, server time
    [Field(24)] public int iHead;
    [Field(25)] public int iContinueWin; // consecutive wins
    [Field(26)] public int iContinueWinCount;
    [Field(27)] public SelfAvatar? avatarInfo; // avatar icon and frame
}
