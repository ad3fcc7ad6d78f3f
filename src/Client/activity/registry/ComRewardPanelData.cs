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

    /// <summary>What keeps the score below its condition, where that isn't the player's idleness.</summary>
    public string Hindrance = "";
}
