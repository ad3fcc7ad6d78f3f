namespace Client;

/// <summary>What a band of places in a ranking earns.</summary>
public class FierceBattleRankRewardData
{
    public string title = "";
    public List<ResData> datas = [];
}
