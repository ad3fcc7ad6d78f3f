namespace Client;

/// <summary>One row of a sweep's results.</summary>
public class RepeatResultData
{
    public string strTitle = "";
    public List<ResData> kListData = [];
}
