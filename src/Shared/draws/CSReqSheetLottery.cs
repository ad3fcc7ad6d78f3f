using Shared;

namespace velmorprotocol;

/// <summary>Sheet state, sheet draw and new sheet.</summary>
[Message(55)]
public sealed class CSReqSheetLottery
{
    [Field(1)] public int activity_id; // id of the open sheet activity (EAT_LotterySheet)
}
