using Shared;

namespace velmorprotocol;

/// <summary>One duel room.</summary>
[Message(465)]
public sealed class DateRoom
{
    [Field(1)] public int iRoomId; // the room number the players type and share
    [Field(2)] public GlobalPlayer? kRed; // the player in the red seat
    [Field(3)] public GlobalPlayer? kBlue; // the player in the blue seat
    [Field(4)] public List<GlobalPlayer>? kViewer; // the viewers, in server order
    [Field(5)] public BattleInfo? kBattleInfo; // the room's battle
}
