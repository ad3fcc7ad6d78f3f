namespace Client;

/// <summary>What the player has done in the bookshop.</summary>
public enum EStoreOperation
{
    None = 0,
    Refresh = 1,
    BuyAll = 2,
    Lock = 3,
}
