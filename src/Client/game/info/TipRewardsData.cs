namespace Client;

/// <summary>The texts and rewards of a reward tip.</summary>
public class TipRewardsData
{
    public string strTitle = "";
    public string strContent = "";
    public List<ResData> kListData = [];
}
