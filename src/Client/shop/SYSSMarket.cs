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
}
