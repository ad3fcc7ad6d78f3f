namespace Client;

/// <summary>The tabs of the store.</summary>
public enum EStoreType
{
    EST_Diamond = 0,
    EST_CashGiftBag = 1,
    EST_Resource = 2,
    EST_GroupGift = 3,
    EST_RedeemKey = 4,
    EST_Inherit = 5,
    EST_ActBag = 6,
    EST_WiseBag = 7,
    EST_Count = 8,
    EST_Skin = 9,
}
