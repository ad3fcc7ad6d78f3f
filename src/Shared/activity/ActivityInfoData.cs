using Shared;

namespace velmorprotocol;

[Message(146)]
public sealed class ActivityInfoData
{
    [Always(1)] public int iID; // activity id, the id of a CSVActivity row
    [Always(2)] public int iType; // the activity's EActivityType as the server has it
    [Always(3)] public long iStartTime;
    [Always(4)] public long iCloseTime;
    [Field(5)] public byte[]? exBuffer; // extra data
    [Field(6)] public long inextopentime; // next open time, server seconds
    [Field(7)] public long inextclosetime; // next close time, server seconds
    [Field(8)] public bool bNeccessary; // stored with the activity, not read further
}
