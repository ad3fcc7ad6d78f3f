using Shared;

namespace velmorprotocol;

/// <summary>One drill troop by card table ids.</summary>
[Message(446)]
public sealed class SimpleTroop
{
    [Field(1)] public int iChief; // commander card table id
    [Field(2)] public int iForward; // forward card table id
    [Field(3)] public int iCounsellor; // counsellor card table id
    [Field(4)] public int iAssistant; // assistant card table id
    [Field(5)] public int iMaid; // maid card table id
    [Field(6)] public int iWeapon; // magic weapon table id
    [Field(7)] public int iTrainingInfo;
}
