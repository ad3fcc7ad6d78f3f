namespace Client;

/// <summary>A queued reward popup.</summary>
public class RewardShowData
{
    public string strContent = "";
    public string strRes = "";
    public int count;
}
