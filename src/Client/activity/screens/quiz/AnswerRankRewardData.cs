namespace Client;

/// <summary>What the players of one band of ranks get.</summary>
public class AnswerRankRewardData
{
    public string strTitle = "";
    public List<ResData> kListData = [];
}
