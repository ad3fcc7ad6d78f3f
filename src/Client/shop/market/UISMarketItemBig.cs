using Engine;
using Widgets;

namespace Client;

/// <summary>A row of a market's goods.</summary>
public class UISMarketItemBig : UIDragBaseItem
{
    public const int Max_Item_Count_EachLine = 4;

    public enum EPanelType
    {
        /// <summary>What is on sale.</summary>
        EPT_NORMAL = 0,

        /// <summary>What the market can have.</summary>
        EPT_SHOW_LIST = 1,
    }

    [Layout] public UIGridBox m_kGrid;
    [Layout] public UISMarketItemSmall m_kItem;

    private readonly List<UISMarketItemSmall> m_kListItem = [];
    private List<MarketItemData> m_kData = [];

    public override void RefreshData()
    {
        m_kData = Data as List<MarketItemData> ?? [];
        UIRows.Fill(m_kListItem, m_kItem, m_kGrid.Owner, m_kData.Count, (item, i) => item.SetData(m_kData[i]));
        m_kGrid.Reposition();
    }

    public class MarketItemData
    {
        public EPanelType panelType;
        public int iMarketID;

        /// <summary>The place in the market that a purchase names.</summary>
        public int iPos;
        public int iCsvID;
        public int iBuyCount;

        /// <summary>The part of the price that is asked.</summary>
        public double fDiscount;
        public int nParam2;

        /// <summary>0 for no limit.</summary>
        public int nPurchaseLimit;
    }
}
