using Engine;

namespace Client;

/// <summary>A list of rewards with their conditions.</summary>
public class UICommonRewardPanel1 : Component
{
    public void SetData(ComRewardPanelData? data, ECommonRewardItemType type, bool reset) => Unfinished.Request();
}
