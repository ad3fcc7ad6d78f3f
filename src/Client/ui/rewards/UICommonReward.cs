namespace Client;

/// <summary>The common window of reward lists.</summary>
public class UICommonReward : UIScriptBase
{
    public void SetData(List<ComRewardPanelData> kPanelData, string strTitle, int nDecorateIndex, MessageName msg, bool bReposition, ECommonWindowSize eWindowType) => Unfinished.Request();
}
