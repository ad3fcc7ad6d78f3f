using Shared;

namespace velmorprotocol;

[Message(445)]
public sealed class SCDailySignInfo
{
    [Field(1)] public int iCurMonthSignDayCount; // days signed in the current month
    [Field(2)] public int iLastSignTime; // server time (seconds) of the last sign-in
}
