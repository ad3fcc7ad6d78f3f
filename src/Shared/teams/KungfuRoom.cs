using Shared;

namespace velmorprotocol;

/// <summary>The two-seat room the player is in.</summary>
[Message(449)]
public sealed class KungfuRoom
{
    [Field(1)] public long iRoomId;
    [Field(2)] public int iMasterServer; // the hosting server
    [Field(3)] public KungfuPlayer? kRed; // the red seat
    [Field(4)] public KungfuPlayer? kBlue; // the blue seat
    [Field(5)] public int iRoomState;
    [Field(6)] public uint iStateEndTime; // end time of iRoomState, server time
    [Field(7)] public bool bFromWin;
    [Field(8)] public BattleInfo? kBattleInfo; // the room's battle
    [Field(9)] public int iRandomSeed; // the battle's random seed
    [Field(10)] public int iBuzhenFinish;
}
