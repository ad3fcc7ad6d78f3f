namespace Client;

/// <summary>The buttons on a draw's board, as strBoardType of CSVLotteryType names them.</summary>
public enum EDrawBoard
{
    None = 0,
    OneButton = 1,
    TwoButtons = 2,

    /// <summary>Two boards, a small draw and a large one, each with boxes to tap.</summary>
    Boxes = 3,
}
