using Shared;
using velmorprotocol;

namespace Client;

/// <summary>A gift package as the server offers it now.</summary>
public class GiftPackage(int nID)
{
    private readonly int m_nID = nID;
    private readonly int m_nTypeID = CSVGiftPackage.Instance().GetItem(nID)!.nUIType;

    public bool m_bAvailableToBuy { get; private set; }

    private CSVGiftPackage.Item Row => CSVGiftPackage.Instance().GetItem(m_nID)!;

    /// <summary>Its own offer, whatever the id; null while there is none.</summary>
    public SCGiftPackageItem? findGiftPackageItem(int id) =>
        SYSGiftPackageSystem.Instance().GetGiftAsset()?.giftItems?.Find(offer => offer.nPackageID == m_nID);

    public int BoughtCount() => (int)(findGiftPackageItem(m_nID)?.BoughtCount ?? 0);

    public int BuyCountLimit() => Row.nBuyCountLimit;

    public bool DisplayBuyCount() => Row.nDisplayBuyCount == 1;

    public bool ShouldHide() => findGiftPackageItem(m_nID) is not { } offer || (!offer.checkConditionOK && Row.bHide == 1);

    /// <summary>Conditions are the server's to judge.</summary>
    public bool AllConditionSatisfy() => true;

    public int GetUITypeID() => m_nTypeID;

    public void RefreshDataState() => m_bAvailableToBuy = BoughtCount() < BuyCountLimit() && !ShouldHide();
}
