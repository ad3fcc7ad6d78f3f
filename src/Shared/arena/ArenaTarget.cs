using Shared;

namespace velmorprotocol;

/// <summary>One opponent offered to the player.</summary>
[Message(160)]
public sealed class ArenaTarget
{
    [Field(1)] public int iPlayerId; // opponent's player id
    [Field(2)] public int iPlayerType;
    [Field(3)] public int iBuffType; // what is special about this opponent, an EArenaBuff
    [Field(4)] public int iBuffParam; // parameter of that buff type
    [Field(5)] public string? strName; // opponent's name
    [Field(6)] public int iAvater; // opponent's avatar id
    [Field(7)] public int iArenaLevel;
    [Field(8)] public List<int>? iCsvCards; // card table ids of the opponent's generals
    [Field(9)] public int iZhanli; // opponent's combat power
    [Field(10)] public SelfAvatar? avatarInfo; // opponent's avatar details
    [Field(11)] public List<int>? iCardSkinIds; // card skin ids of the opponent's generals
}
