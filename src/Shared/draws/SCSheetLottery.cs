using Shared;

namespace velmorprotocol;

/// <summary>Sheet state and sheet draw reply.</summary>
[Message(56)]
public sealed class SCSheetLottery
{
    [Field(1)] public SCLotteryCard? card;
    [Field(2)] public int sheet_id; // the sheet now in use (a CSVSheetLottery sheet id)
    [Field(3)] public List<int>? rewarded_cell_idxs; // the cells of that sheet already won, each 1 to 9
    [Field(4)] public int lucy_count; // the player's lucky count, passed on to the sheet page
    [Field(5)] public List<int>? rewarded_bingo_idxs; // CSVSheetLottery row ids of the line rewards won by this draw
}
