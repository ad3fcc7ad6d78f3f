using Engine;

namespace Client;

/// <summary>A message about one received reward.</summary>
public class UIRewardMsg : Component
{
    public void SetRewardText(string strTitle, string strText) => Unfinished.Request();
    public void SetRewardInfo(string strTitle, int iResClass, int iResValue, int iResType) => Unfinished.Request();
}
