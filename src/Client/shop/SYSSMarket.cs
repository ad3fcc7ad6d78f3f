namespace Client;

/// <summary>The secret market.</summary>
public class SYSSMarket : Singleton<SYSSMarket>
{
    public void Init()
    {
    }

    public List<int> GetSmarketList() => [];
    public void QuerySMarket(int iMarketID) => Unfinished.Request();
    public void ReqNewSmaketInfo() => Unfinished.Request();
    public velmorprotocol.SCSMarketInfo? GetSMarket() => null;
    public int GetSMarketID() => 0;
    public void RefreshSMarket(int iMarketID, int nMoneyIndex) => Unfinished.Request();
    public void LockItem(int iMarketID, int nPos, int nFlag) => Unfinished.Request();
    public void BuyAllItems(int iMarketID) => Unfinished.Request();

    public bool m_bTbookStoreRefreshNotice;
    public bool m_bTbookStoreBuyNotice;
}
