namespace Shared;

/// <summary>Which of a draw's two sizes a board sells.</summary>
public enum ECardLotteryCountType
{
    CLCT_None = 0,
    CLCT_Once = 1,
    CLCT_Multiple = 2,
}
