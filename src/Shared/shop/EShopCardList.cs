namespace Shared;

/// <summary>Which cards of the shop a message lists.</summary>
public enum EShopCardList
{
    All = 1,

    /// <summary>The one that was won.</summary>
    Reward = 2,
}
