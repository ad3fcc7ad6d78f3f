using Shared;

namespace velmorprotocol;

/// <summary>A monthly card of the player.</summary>
[Message(204)]
public sealed class SCLunaCardData
{
    [Field(1)] public bool bPaid;
    [Field(2)] public int iActivityID;
    [Field(3)] public long iBuyEndTime; // server seconds
    [Field(4)] public long iCDEndTime; // server seconds
}
