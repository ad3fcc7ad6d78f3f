namespace Client;

/// <summary>One panel of the common reward window.</summary>
public class ComRewardPanelData
{
    public string strBannerName = "";
    public string strBannerContent = "";
    public string strTitle = "";
    public ComRewardPanelType ePanelType;
    public string strTexBanner = "";
    public string strTexItemBg = "";
    public List<ComRewardData> kListReward = [];
    public bool bShowPormpt;
    public List<string> kListStringParams = [];
    public List<int> kListIntParams = [];
    public int nConditionParam;

    /// <summary>What keeps the score from growing, such as a missing guild.</summary>
    public string Hindrance = "";
}
