namespace Client;

/// <summary>A row of the list of several rewards.</summary>
public class MultiRewardModel(string title, List<string> strRewardList)
{
    public string title = title;
    public List<string> strRewardList = strRewardList;
}
