namespace Client;

/// <summary>A gift bag that is offered.</summary>
public class TipBuyRewardsData
{
    public string strTitle = "";
    public string strPrice = "";
    public List<ResData>? kListData = [];
}
