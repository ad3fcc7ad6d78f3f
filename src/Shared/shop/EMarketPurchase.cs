namespace Shared;

/// <summary>What came of a purchase in a market, told with its goods.</summary>
public enum EMarketPurchase
{
    None = 0,
    Failed = 1,
    Done = 2,
}
