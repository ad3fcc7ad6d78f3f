namespace Shared;

/// <summary>Whether the player can take a card of the shop.</summary>
public enum EShopCardStatus
{
    SCS_CannotGet = 1,
    SCS_CanGet = 2,
    SCS_HaveGot = 3,
}
