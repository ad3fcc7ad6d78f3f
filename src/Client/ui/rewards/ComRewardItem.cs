namespace Client;

/// <summary>A title with its rewards.</summary>
public class ComRewardItem
{
    public string m_strTitle = "";
    public List<ResData> m_kListData = [];
}
